#pragma once
#include <filesystem>
#include <span>

#include "tools/pack/Wanted.h"

/// Writes `page-N.rgba`, raw pixels of one page each, and `pictures.tsv`, which tells where in them each name is.
/// False, and told, when a picture cannot be drawn or a file not be written.
bool pack(std::span<const Wanted> pictures, const std::filesystem::path& out);
