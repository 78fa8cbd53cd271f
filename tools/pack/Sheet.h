#pragma once
#include <filesystem>
#include <span>

#include "tools/pack/Wanted.h"

/// Draws the pictures with their names into one PNG, on the ground that they will be seen on, for whoever draws them.
/// Nine-slices are shown as they are and stretched. `zoom`: pixels for each pixel of the layout.
bool drawSheet(std::span<const Wanted> pictures, const std::filesystem::path& file, float zoom);
