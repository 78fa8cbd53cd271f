#pragma once
#include <filesystem>
#include <span>

#include "tools/pack/Wanted.h"

/// Draws the pictures with their names into one PNG, on the background that they will be seen on, for those who design
/// them. Nine-slices are shown as they are and also stretched. `zoom`: pixels for each pixel of the layout.
bool drawSheet(std::span<const Wanted> pictures, const std::filesystem::path& file, float zoom);
