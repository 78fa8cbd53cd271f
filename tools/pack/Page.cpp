/*
 * Copies drawings into the page: `place` reserves room on a shelf, opening a new one if none fits,
 * and `add` fills it.
 */
#include "tools/pack/Page.h"

std::optional<ivec2> Page::place(ivec2 size) {
    for (Shelf& shelf : shelves_)
        if (size.y <= shelf.height && shelf.used + size.x <= side)
            return ivec2(std::exchange(shelf.used, shelf.used + size.x), shelf.top);
    if (filled_ + size.y > side || size.x > side) return {};
    shelves_.push_back({filled_, size.y, size.x});
    return ivec2(0, std::exchange(filled_, filled_ + size.y));
}

std::optional<ivec2> Page::add(const Drawing& drawing) {
    const auto corner = place(drawing.size + 2 * rim);
    if (!corner) return {};
    for (int y = 0; y < drawing.size.y + 2 * rim; ++y)
        for (int x = 0; x < drawing.size.x + 2 * rim; ++x) {
            // Clamping repeats the nearest edge pixel in the rim: column 0 would read from -4 and
            // takes 0 instead.
            const ivec2 from = glm::clamp(ivec2(x, y) - rim, ivec2(0), drawing.size - 1);
            const std::size_t to = (std::size_t(corner->y + y) * side + corner->x + x) * 4;
            std::copy_n(drawing.at(from.x, from.y), 4, &rgba_[to]);
        }
    return *corner + rim;
}
