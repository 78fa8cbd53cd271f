/*
 * Averages each block of two by two pixels, with two colour bytes per sum in lanes of 16 bits.
 */
#include "engine/base/halve.h"

void halve(const std::uint32_t* from, ivec2 size, std::uint32_t* to) {
    constexpr std::uint32_t even = 0x00FF00FF, half = 0x00020002;  // two bytes of a pixel at a time
    for (int y = 0; y < size.y; y += 2, from += 2 * size.x) {
        const std::uint32_t* const below = y + 1 < size.y ? from + size.x : from;
        for (int x = 0; x < size.x; x += 2) {
            const int right = std::min(x + 1, size.x - 1);
            const std::uint32_t a = from[x], b = from[right], c = below[x], d = below[right];
            // A lane reaches at most 4 * 255 + 2 = 1022, so nothing carries into its neighbour.
            // The 2 rounds: 1, 2, 2, 2 give 9 >> 2 = 2.
            const std::uint32_t low = (a & even) + (b & even) + (c & even) + (d & even) + half;
            const std::uint32_t high = (a >> 8 & even) + (b >> 8 & even) + (c >> 8 & even) + (d >> 8 & even) + half;
            *to++ = (low >> 2 & even) | (high >> 2 & even) << 8;
        }
    }
}
