#pragma once
#include <cmath>
#include <optional>

#include "engine/base/Maths.h"

/// A box or a sphere as needed for contacts: its outline from above, and its range of heights. Boxes turn about the
/// vertical only, which is all that an arena needs. Points of the plane are (x, z).
struct Shape {
    vec2 centre{0};
    vec2 half{0};      ///< half the size of a box along its own axes
    float radius = 0;  ///< of a sphere, whose `half` is 0
    vec2 axis{1, 0};   ///< the direction of a box's own x axis, length 1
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
        const vec2 turned{std::abs(axis.x), std::abs(axis.y)};  // glm's own abs branches on the sign
        return {turned.x * half.x + turned.y * half.y + radius, turned.y * half.x + turned.x * half.y + radius};
    }
};

/// Whether the outlines touch. Heights are not compared, here and below.
bool touch(const Shape& first, const Shape& second);

/// How far two touching shapes overlap, and where.
struct Overlap {
    vec2 normal;      ///< from the first shape to the second, length 1
    float depth = 0;  ///< how far one has to move along the normal to separate them
    float time = 0;   ///< when they met: 0 is the beginning of the second one's movement, 1 its end
};
/// None when the outlines are apart.
std::optional<Overlap> overlap(const Shape& first, const Shape& second);
/// The same when the second shape has just moved by `came`: boxes are separated on the side where it came in, even if
/// another side is nearer. So nothing squeezes into a gap that is a little too narrow.
std::optional<Overlap> overlap(const Shape& first, const Shape& second, vec2 came);

/// Where a line first meets a shape.
struct Crossing {
    vec2 normal;    ///< of the outline there, length 1
    float way = 0;  ///< from 0 at the line's beginning to 1 at its end
};
/// None when the line misses the outline, or begins inside it.
std::optional<Crossing> cross(const Shape& shape, vec2 from, vec2 to);
