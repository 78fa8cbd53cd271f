#pragma once
#include "engine/base/Maths.h"

/// The plane that something is drawn on: its origin, and the directions that lead one unit right and one unit up.
/// Widgets and sprites are measured in it and need not know whether they lie in the interface or stand in the world.
struct Plane {
    vec3 origin{0}, right{1, 0, 0}, up{0, 1, 0};

    Plane() = default;
    Plane(vec3 from, vec3 toRight, vec3 toTop) : origin(from), right(toRight), up(toTop) {}
    /// The x–y plane of an object.
    explicit Plane(const mat4& place) : origin(place[3]), right(place[0]), up(place[1]) {}

    vec3 at(vec2 point) const { return origin + right * point.x + up * point.y; }
    Plane moved(vec2 by) const { return {at(by), right, up}; }
    Plane scaled(float by) const { return {origin, right * by, up * by}; }
};
