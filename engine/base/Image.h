#pragma once
#include <cstdint>
#include <utility>
#include <vector>

#include "engine/base/Maths.h"

/// Pixels in memory: four bytes each (red, green, blue, straight alpha), the top row first.
struct Image {
    ivec2 size{0};
    std::vector<std::uint8_t> pixels;

    const std::uint8_t* at(int x, int y) const { return &pixels[(static_cast<std::size_t>(y) * size.x + x) * 4]; }
    std::uint8_t* at(int x, int y) { return const_cast<std::uint8_t*>(std::as_const(*this).at(x, y)); }
};
