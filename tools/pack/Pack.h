#pragma once
#include <filesystem>
#include <span>

#include "tools/pack/Wanted.h"

/// Writes `pictures.bin`, the pixels of one drawing after the other, and `pictures.tsv`, which tells where in it each
/// name has its own.
/// False, and told, when a picture cannot be drawn or a file not be written.
bool pack(std::span<const Wanted> pictures, const std::filesystem::path& out);
