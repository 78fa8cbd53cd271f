#pragma once
#include "engine/base/Maths.h"

/// An upright rectangle: `min` is its lower left corner where y points up.
struct Rect {
    vec2 min{0}, max{0};

    /// A rectangle of that size around a point.
    static Rect around(vec2 centre, vec2 size) { return {centre - size * 0.5f, centre + size * 0.5f}; }

    vec2 size() const { return max - min; }
    vec2 centre() const { return (min + max) * 0.5f; }
    bool isEmpty() const { return max.x <= min.x || max.y <= min.y; }
    bool contains(vec2 point) const {
        return point.x >= min.x && point.y >= min.y && point.x < max.x && point.y < max.y;
    }
    /// The overlap of both; empty when they don't meet.
    Rect cut(const Rect& other) const { return {glm::max(min, other.min), glm::min(max, other.max)}; }
    Rect moved(vec2 by) const { return {min + by, max + by}; }
    Rect grown(float by) const { return {min - by, max + by}; }
    bool operator==(const Rect&) const = default;
};
