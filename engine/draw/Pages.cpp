#include "engine/draw/Pages.h"

#include <cmath>
#include <utility>

#include "engine/base/Log.h"

namespace {

// The texture also holds each page at half and at a quarter of its size, for pictures that are drawn small. Places are
// aligned so that they are whole pixels there too, with a transparent one between neighbours, so that none bleeds into
// another.
constexpr int grid = 4;

int withGap(int length) { return (length + grid - 1) / grid * grid + grid; }

std::uint16_t part(int pixels) { return static_cast<std::uint16_t>(std::min(pixels * (65536 / Pages::side), 65535)); }

/// White, opaque in the middle and transparent at the rim.
std::vector<std::uint8_t> softDisc(int side) {
    std::vector<std::uint8_t> pixels;
    pixels.reserve(static_cast<std::size_t>(side) * side * 4);
    const float middle = static_cast<float>(side) / 2;
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            const vec2 way = (vec2(x, y) + 0.5f - middle) / (middle - 1);
            const float light = 1 - glm::smoothstep(0.0f, 1.0f, glm::length(way));
            pixels.insert(pixels.end(), 4, static_cast<std::uint8_t>(std::lround(light * 255)));
        }
    return pixels;
}

}  // namespace

Pages::Pages() {
    white_ = add({16, 16}, std::vector<std::uint8_t>(16 * 16 * 4, 255));
    // Uses only the middle, so that no neighbour can bleed in.
    const auto pixel = part(6);
    white_.spot.left += pixel, white_.spot.top += pixel, white_.spot.right -= pixel, white_.spot.bottom -= pixel;
    glow_ = add({64, 64}, softDisc(64));
}

/// Includes the gap to the next picture.
Pages::Sheet Pages::sheet(ivec2 size, std::span<const std::uint8_t> rgba, Rim rim) {
    const int around = rim == Rim::edge ? grid : 0;
    const ivec2 room = size + 2 * around, whole(withGap(room.x), withGap(room.y));
    std::vector<std::uint32_t> pixels(static_cast<std::size_t>(whole.x) * whole.y);
    for (int y = 0; y < room.y; ++y) {
        const auto* const from = &rgba[static_cast<std::size_t>(glm::clamp(y - around, 0, size.y - 1)) * size.x * 4];
        auto* to = reinterpret_cast<std::uint8_t*>(&pixels[static_cast<std::size_t>(y) * whole.x]);
        for (int x = 0; x < around; ++x) to = std::copy_n(from, 4, to);
        to = std::copy_n(from, size.x * 4, to);
        for (int x = 0; x < around; ++x) to = std::copy_n(from + (size.x - 1) * 4, 4, to);
    }
    return {size, whole, around, std::move(pixels)};
}

/// Pixels that nobody can make again, as those of a photo from the server.
static Pages::Again copyOf(const Pages::Sheet& sheet) {
    return [sheet] { return sheet; };
}

Picture Pages::add(Sheet sheet, Again again) {
    Picture picture;
    if (sheet.size.x <= 0 || sheet.size.y <= 0) return picture;
    std::optional<ivec2> at;
    int page = count() - 1;
    while (page >= 0 && !(at = place(pages_[static_cast<std::size_t>(page)], sheet.whole))) --page;
    if (!at && count() < most && std::max(sheet.whole.x, sheet.whole.y) <= side) {
        page = count();
        at = place(pages_.emplace_back(), sheet.whole);
    }
    if (!at) {
        fault("no room for a picture of " + std::to_string(sheet.size.x) + " x " + std::to_string(sheet.size.y) +
              " pixels");
        return picture;
    }
    const ivec2 low = *at + sheet.around, high = low + sheet.size;
    picture.spot = {static_cast<std::uint8_t>(page), part(low.x), part(low.y), part(high.x), part(high.y)};
    picture.size = sheet.size;
    placed_.push_back({page, *at, again ? std::move(again) : copyOf(sheet)});
    uploads_.push_back({page, *at, sheet.whole, std::move(sheet.pixels)});
    return picture;
}

void Pages::replace(const Spot& spot, ivec2 size, std::span<const std::uint8_t> rgba) {
    Sheet fresh = sheet(size, rgba);
    const ivec2 at = ivec2(spot.left, spot.top) / (65536 / side);
    for (Placed& one : placed_)
        if (one.page == spot.page && one.at == at) one.again = copyOf(fresh);
    uploads_.push_back({spot.page, at, fresh.whole, std::move(fresh.pixels)});
}

/// Takes the highest place on the page, and of several the first from the left.
std::optional<ivec2> Pages::place(Page& page, ivec2 size) {
    if (size.x > side) return std::nullopt;
    const int columns = (size.x + Page::column - 1) / Page::column;
    // How high up the picture could lie, for each column that it may begin in.
    std::array<std::int16_t, side / Page::column> tops{};
    for (int i = 0; i < columns; ++i)
        for (std::size_t left = 0; left < tops.size(); ++left) tops[left] = std::max(tops[left], page.filled[left + i]);
    std::int16_t top = side;
    for (const std::int16_t one : tops) top = std::min(top, one);
    if (top + size.y > side) return std::nullopt;
    const auto left = std::ranges::find(tops, top) - tops.begin();
    std::fill_n(page.filled.begin() + left, columns, static_cast<std::int16_t>(top + size.y));
    return ivec2(left * Page::column, top);
}

std::vector<Pages::Upload> Pages::takeUploads() {
    constexpr std::size_t some = 64;  // so that never all pictures of the game are in memory at once
    while (lost_ > 0 && uploads_.size() < some) {
        const Placed& next = placed_[--lost_];
        if (auto sheet = next.again()) uploads_.push_back({next.page, next.at, sheet->whole, std::move(sheet->pixels)});
    }
    return std::exchange(uploads_, {});
}
