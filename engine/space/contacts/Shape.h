#pragma once
#include <cmath>
#include <optional>

#include "engine/base/Maths.h"

/// A box or a sphere as contacts see it: its outline from above, and the heights between which it reaches.
/// Boxes turn about the vertical only, which is all that an arena needs. Points of the plane are (x, z).
struct Shape {
    vec2 centre{0};
    vec2 half{0};      ///< half the size of a box along its own axes
    float radius = 0;  ///< of a sphere, which has no other size
    vec2 axis{1, 0};   ///< where the own x axis of a box points, length 1
    float low = 0, high = 0;

    /// A box turned by degrees about y.
    static Shape box(vec3 centre, vec3 size, float degrees = 0);
    static Shape sphere(vec3 centre, float radius);

    bool isSphere() const { return radius > 0; }
    Shape moved(vec2 by) const {
        Shape shape = *this;
        shape.centre += by;
        return shape;
    }
    /// Half the size of the upright rectangle around the outline.
    vec2 reach() const {
        const vec2 turned{std::abs(axis.x), std::abs(axis.y)};  // glm's own abs guesses at signs
        return {turned.x * half.x + turned.y * half.y + radius, turned.y * half.x + turned.x * half.y + radius};
    }
};

/// Whether the outlines touch. Heights are not compared, here and below.
bool touch(const Shape& first, const Shape& second);

/// How two shapes that touch lie in each other.
struct Overlap {
    vec2 normal;      ///< from the first shape to the second, length 1
    float depth = 0;  ///< so far must one go along the normal for them to part
    float time = 0;   ///< when they met, from 0 at the beginning of the way that the second came to 1 at its end
};
/// None when the outlines are apart.
std::optional<Overlap> overlap(const Shape& first, const Shape& second);
/// The same when the second has just come along a way: boxes part on the side where it came in, though another may be
/// nearer. So nobody squeezes into a gap that is a little too narrow.
std::optional<Overlap> overlap(const Shape& first, const Shape& second, vec2 came);

/// Where a line first meets a shape.
struct Crossing {
    vec2 normal;    ///< of the outline there, length 1
    float way = 0;  ///< from 0 at the line's beginning to 1 at its end
};
/// None when it misses the outline, and when it begins within.
std::optional<Crossing> cross(const Shape& shape, vec2 from, vec2 to);
