#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "tools/pack/Wanted.h"

/// A picture at its final size, as it is stored on the pages: premultiplied, red first, top row first, and without its
/// transparent margins.
struct Drawing {
    ivec2 full{0};    ///< its size with the margins
    ivec2 offset{0};  ///< from its upper left corner to the part that is kept
    ivec2 size{0};
    std::vector<std::uint8_t> rgba;

    const std::uint8_t* at(int x, int y) const { return &rgba[(static_cast<std::size_t>(y) * size.x + x) * 4]; }
};

/// Draws the layers of each picture, on all processors. None if one cannot be read or shows nothing, which is reported.
std::optional<std::vector<Drawing>> drawAll(std::span<const Wanted> pictures);
