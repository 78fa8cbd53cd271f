#include "engine/base/Squeeze.h"

#include <zstd.h>

#include <cstring>
#include <memory>
#include <utility>
#include <vector>

namespace {

/// Adds, or subtracts, each of a pixel's four bytes on its own.
std::uint32_t plus(std::uint32_t a, std::uint32_t b) {
    constexpr std::uint32_t high = 0x80808080;
    return ((a & ~high) + (b & ~high)) ^ ((a ^ b) & high);
}
std::uint32_t minus(std::uint32_t a, std::uint32_t b) {
    constexpr std::uint32_t high = 0x80808080;
    return ((a | high) - (b & ~high)) ^ ((a ^ ~b) & high);
}

template <class Change>
void changeEach(std::uint8_t* pixels, std::size_t bytes, Change change) {
    for (std::size_t at = 0; at + 4 <= bytes; at += 4) {
        std::uint32_t pixel = 0;
        std::memcpy(&pixel, pixels + at, 4);
        pixel = change(pixel);
        std::memcpy(pixels + at, &pixel, 4);
    }
}

}  // namespace

// Neighbouring pixels are alike, so each is stored as its difference from the one before.

std::string squeeze(std::span<const std::uint8_t> pixels) {
    std::vector<std::uint8_t> steps(pixels.begin(), pixels.end());
    std::uint32_t before = 0;
    changeEach(steps.data(), steps.size(),
               [&](std::uint32_t pixel) { return minus(pixel, std::exchange(before, pixel)); });
    constexpr int thorough = 19;
    std::string small(ZSTD_compressBound(steps.size()), '\0');
    small.resize(ZSTD_compress(small.data(), small.size(), steps.data(), steps.size(), thorough));
    return small;
}

bool unsqueeze(std::string_view small, std::span<std::uint8_t> pixels) {
    // The decompressor's state is large: creating it anew would take as long as reading a small picture.
    thread_local const std::unique_ptr<ZSTD_DCtx, decltype(&ZSTD_freeDCtx)> tools(ZSTD_createDCtx(), ZSTD_freeDCtx);
    if (ZSTD_decompressDCtx(tools.get(), pixels.data(), pixels.size(), small.data(), small.size()) != pixels.size())
        return false;
    std::uint32_t before = 0;
    changeEach(pixels.data(), pixels.size(), [&](std::uint32_t step) { return before = plus(before, step); });
    return true;
}
