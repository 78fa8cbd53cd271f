/*
 * Numbers the children that have a place row by row, and sets their positions around the pivot
 * while keeping their depth.
 */
#include "engine/widget/layout/Grid.h"

#include <algorithm>

static const Registered<Grid> registered{"grid"};

std::vector<Object*> Grid::cells() const {
    std::vector<Object*> all;
    for (Object* child : object().children())
        if (keepsHidden_ || child->isActive()) all.push_back(child);
    return all;
}

void Grid::layOut() {
    const auto all = cells();
    const int count = static_cast<int>(all.size()), columns = columns_ > 0 ? std::min(columns_, count) : count;
    if (count == 0) return;
    const vec2 last(columns - 1, (count - 1) / columns);  // the lower right cell
    // Three columns and two rows of 100 × 100 with the pivot (0.5, 0.5) start at (-100, 50) and
    // end at (100, -50).
    const vec2 first = last * cell_ * vec2(-pivot_.x, 1 - pivot_.y);
    for (int i = 0; i < count; ++i) {
        Transform& place = all[static_cast<std::size_t>(i)]->transform();
        const vec2 at = first + cell_ * vec2(i % columns, -(i / columns));
        place.setPosition(vec3(at, place.position().z));
    }
}
