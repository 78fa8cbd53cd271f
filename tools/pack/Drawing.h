#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "tools/pack/Wanted.h"

/// A picture at its final size, as the pages keep it: premultiplied, red first, top row first, and without its
/// transparent margins.
struct Drawing {
    ivec2 full{0};    ///< its size with the margins
    ivec2 offset{0};  ///< from the upper left corner of that to what is kept
    ivec2 size{0};
    std::vector<std::uint8_t> rgba;

    const std::uint8_t* at(int x, int y) const { return &rgba[(static_cast<std::size_t>(y) * size.x + x) * 4]; }
};

/// Draws the layers of each, on all processors. None, and told, when one of them cannot be read or shows nothing.
std::optional<std::vector<Drawing>> drawAll(std::span<const Wanted> pictures);
