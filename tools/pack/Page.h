#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "tools/pack/Drawing.h"

/// One square of pixels that the graphics card holds, filled shelf by shelf. Pictures come tallest first.
class Page {
public:
    static constexpr int side = 2048;
    /// Each picture's edge is repeated around it so far, so that no neighbour shines in when it is drawn smaller.
    static constexpr int rim = 4;

    Page() : rgba_(std::size_t(side) * side * 4) {}

    /// Where the picture now lies, or none when the page has no room for it.
    std::optional<ivec2> add(const Drawing& drawing);
    std::span<const char> rgba() const { return {reinterpret_cast<const char*>(rgba_.data()), rgba_.size()}; }

private:
    struct Shelf {
        int top, height, used;
    };
    std::optional<ivec2> place(ivec2 size);

    std::vector<Shelf> shelves_;
    int filled_ = 0;
    std::vector<std::uint8_t> rgba_;
};
