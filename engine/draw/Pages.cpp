#include "engine/draw/Pages.h"

#include "engine/base/Log.h"

namespace {

// The texture keeps each page at half and at a quarter of its size too, for pictures that are drawn small. Places are
// whole there, and a transparent pixel is left between neighbours, so that none bleeds into another.
constexpr int grid = 4;

int withGap(int length) { return (length + grid - 1) / grid * grid + grid; }

std::uint16_t part(int pixels) { return static_cast<std::uint16_t>(std::min(pixels * (65536 / Pages::side), 65535)); }

/// Full in the middle, gone at the rim.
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
    // Only the middle, where no neighbour can be seen.
    const auto pixel = part(6);
    white_.left += pixel, white_.top += pixel, white_.right -= pixel, white_.bottom -= pixel;
    glow_ = add({64, 64}, softDisc(64));
}

int Pages::addFile(std::filesystem::path file) {
    if (count() == most) {
        fault("more than " + std::to_string(most) + " pages of pictures: " + file.string() + " is not shown");
        return 0;
    }
    pages_.emplace_back();
    uploads_.push_back({count() - 1, {0, 0}, {side, side}, {}, std::move(file)});
    return count() - 1;
}

Picture Pages::add(ivec2 size, std::span<const std::uint8_t> rgba) {
    if (size.x <= 0 || size.y <= 0) return {};
    std::optional<ivec2> at;
    int page = count() - 1;
    while (page >= 0 && !(at = place(pages_[page], size))) --page;
    if (!at && count() < most && std::max(size.x, size.y) <= side) {
        pages_.emplace_back().shared = true;
        page = count() - 1;
        at = place(pages_[page], size);
    }
    if (!at) {
        fault("no room for a picture of " + std::to_string(size.x) + " x " + std::to_string(size.y) + " pixels");
        return {};
    }
    upload(page, *at, size, rgba);
    return pictureAt(page, *at, size);
}

/// With the gap around it, since a fresh page holds whatever was in that memory before.
void Pages::upload(int page, ivec2 at, ivec2 size, std::span<const std::uint8_t> rgba) {
    const ivec2 whole = glm::min(ivec2(withGap(size.x), withGap(size.y)), side - at);
    std::vector<std::uint8_t> pixels(static_cast<std::size_t>(whole.x) * whole.y * 4);
    for (int y = 0; y < size.y; ++y)
        std::copy_n(rgba.begin() + static_cast<std::ptrdiff_t>(y) * size.x * 4, size.x * 4,
                    pixels.begin() + static_cast<std::ptrdiff_t>(y) * whole.x * 4);
    uploads_.push_back({page, at, whole, std::move(pixels), {}});
}

void Pages::replace(const Picture& picture, std::span<const std::uint8_t> rgba) {
    const ivec2 at = ivec2(picture.left, picture.top) / (65536 / side);
    upload(picture.page, at, ivec2(picture.size), rgba);
}

Picture Pages::pictureAt(int page, ivec2 at, ivec2 size) {
    Picture picture;
    picture.page = static_cast<std::uint8_t>(page);
    picture.left = part(at.x);
    picture.top = part(at.y);
    picture.right = part(at.x + size.x);
    picture.bottom = part(at.y + size.y);
    picture.size = size;
    return picture;
}

std::optional<ivec2> Pages::place(Page& page, ivec2 size) {
    if (!page.shared) return std::nullopt;
    const int width = withGap(size.x), height = withGap(size.y);
    for (Shelf& shelf : page.shelves)
        if (height <= shelf.height && height * 4 >= shelf.height * 3 && shelf.used + size.x <= side)
            return ivec2{std::exchange(shelf.used, shelf.used + width), shelf.top};
    if (page.filled + size.y > side || size.x > side) return std::nullopt;
    page.shelves.push_back({page.filled, height, width});
    page.filled += height;
    return ivec2{0, page.shelves.back().top};
}

std::vector<Pages::Upload> Pages::takeUploads() { return std::exchange(uploads_, {}); }
