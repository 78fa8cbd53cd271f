#pragma once
#include <filesystem>
#include <span>

#include "tools/pack/Wanted.h"

/// Writes `pictures.bin`, the pixels of all drawings, and `pictures.tsv`, which says where in it the picture of each
/// name is. False if a picture cannot be drawn or a file cannot be written, which is reported.
bool pack(std::span<const Wanted> pictures, const std::filesystem::path& out);
