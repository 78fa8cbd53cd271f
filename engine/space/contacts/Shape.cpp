/*
 * Answers three questions about outlines seen from above: whether two touch, how deep they overlap
 * and in which direction they part, and where a line enters one. Each call builds its own Box2D
 * values from the shapes and keeps nothing afterwards. `touch` measures a distance only where
 * `glance` stays undecided. The `overlap` with a movement starts from the plain one, then for two
 * boxes chooses the axis anew from the side of entry.
 */
#include "engine/space/contacts/Shape.h"

#include <box2d/b2_circle_shape.h>
#include <box2d/b2_collision.h>
#include <box2d/b2_distance.h>
#include <box2d/b2_polygon_shape.h>

// Turning about y takes the x axis to (cos, -sin) in the plane of (x, z), so 90 degrees give (0,
// -1). A negative size counts like a positive one, which keeps `low` from exceeding `high`.
Shape Shape::box(vec3 centre, vec3 size, float degrees) {
    const float angle = glm::radians(degrees);
    const vec3 half = glm::abs(size) * 0.5f;
    return {.centre = {centre.x, centre.z},
            .half = {half.x, half.z},
            .axis = {std::cos(angle), -std::sin(angle)},
            .low = centre.y - half.y,
            .high = centre.y + half.y};
}

// The radius has to be above 0, because `isSphere` tests nothing else.
Shape Shape::sphere(vec3 centre, float radius) {
    return {.centre = {centre.x, centre.z}, .radius = radius, .low = centre.y - radius, .high = centre.y + radius};
}

static b2Transform placeOf(const Shape& shape) {
    b2Rot turn;
    turn.c = shape.axis.x;
    turn.s = shape.axis.y;
    return {{shape.centre.x, shape.centre.y}, turn};
}

static b2CircleShape circleOf(const Shape& shape) {
    b2CircleShape circle;
    circle.m_radius = shape.radius;
    return circle;
}

static b2PolygonShape polygonOf(const Shape& shape) {
    b2PolygonShape polygon;
    polygon.SetAsBox(shape.half.x, shape.half.y);
    polygon.m_radius = 0;  // without the skin that Box2D gives to polygons
    return polygon;
}

namespace {
/// A shape's corners, between which Box2D measures distances. A sphere has one, with its radius around it.
class Corners {
public:
    explicit Corners(const Shape& shape)
        : all_{{-shape.half.x, -shape.half.y},
               {shape.half.x, -shape.half.y},
               {shape.half.x, shape.half.y},
               {-shape.half.x, shape.half.y}} {
        proxy.Set(all_, shape.isSphere() ? 1 : 4, shape.radius);
    }
    // The proxy holds a pointer to `all_`, so a copy would still read the corners of the original.
    Corners(const Corners&) = delete;
    Corners& operator=(const Corners&) = delete;

    b2DistanceProxy proxy;

private:
    b2Vec2 all_[4];
};
}  // namespace

/// Most cases are clear at a glance: the other shape's middle lies within the box, or too far outside.
static std::optional<bool> glance(const Shape& box, const Shape& other) {
    const vec2 way = other.centre - box.centre;
    // The distance between the middles along the box's own two axes, so the box can be treated as
    // upright.
    const vec2 own{std::abs(way.x * box.axis.x + way.y * box.axis.y),
                   std::abs(way.y * box.axis.x - way.x * box.axis.y)};
    if (own.x < box.half.x && own.y < box.half.y) return true;
    // The sum of both halves is never less than half the diagonal, so it holds for every turn of
    // the other box. Halves of 2 and 1 give 3.001, where the corner is 2.24 away.
    const float reach = other.half.x + other.half.y + other.radius + 1e-3f;
    if (box.radius == 0 && (own.x > box.half.x + reach || own.y > box.half.y + reach)) return false;
    return {};
}

bool touch(const Shape& first, const Shape& second) {
    if (const auto clear = glance(first, second)) return *clear;
    if (const auto clear = glance(second, first)) return *clear;
    const Corners one(first), other(second);
    const b2DistanceInput input{one.proxy, other.proxy, placeOf(first), placeOf(second), true};
    b2SimplexCache cache;
    // Box2D reads the cache before it fills it; a count of 0 means that there is no earlier result
    // to start from.
    cache.count = 0;
    b2DistanceOutput output;
    b2Distance(&output, &cache, &input);
    return output.distance < 10 * b2_epsilon;  // as Box2D sees it for its sensors
}

std::optional<Overlap> overlap(const Shape& first, const Shape& second) {
    // Box2D takes this pair only with the polygon first. Swapping turns the normal round but
    // leaves the depth.
    if (first.isSphere() && !second.isSphere()) {
        auto swapped = overlap(second, first);
        if (swapped) swapped->normal = -swapped->normal;
        return swapped;
    }
    const b2Transform one = placeOf(first), other = placeOf(second);
    b2Manifold manifold;
    if (first.isSphere()) {
        const b2CircleShape a = circleOf(first), b = circleOf(second);
        b2CollideCircles(&manifold, &a, one, &b, other);
    } else if (second.isSphere()) {
        const b2PolygonShape a = polygonOf(first);
        const b2CircleShape b = circleOf(second);
        b2CollidePolygonAndCircle(&manifold, &a, one, &b, other);
    } else {
        const b2PolygonShape a = polygonOf(first), b = polygonOf(second);
        b2CollidePolygons(&manifold, &a, one, &b, other);
    }
    if (manifold.pointCount == 0) return {};
    b2WorldManifold found;
    // The radii must match those of the colliding shapes, or the depth is wrong: for a box that is
    // the 0 from `polygonOf`.
    found.Initialize(&manifold, one, first.radius, other, second.radius);
    float depth = -found.separations[0];
    if (manifold.pointCount > 1) depth = std::max(depth, -found.separations[1]);
    return Overlap{{found.normal.x, found.normal.y}, depth};
}

/// How far a box reaches in a direction of length 1.
static float reachAlong(const Shape& box, vec2 way) {
    const vec2 side{-box.axis.y, box.axis.x};
    return std::abs(glm::dot(box.axis, way)) * box.half.x + std::abs(glm::dot(side, way)) * box.half.y;
}

std::optional<Overlap> overlap(const Shape& first, const Shape& second, vec2 came) {
    auto found = overlap(first, second);
    constexpr float hair = 0.006f;  // a shape that rests against a wall counts as outside
    if (!found || came == vec2(0) || found->depth < hair) return found;
    const auto timeOf = [](float depth, float entered) { return std::max(1 - depth / entered, 0.0f); };
    if (first.isSphere() || second.isSphere()) {
        const float entered = -glm::dot(found->normal, came);
        if (entered > 0) found->time = timeOf(found->depth, entered);
        return found;
    }
    const vec2 between = second.centre - first.centre;
    float latest = -1;  // shapes overlap once they do so along every axis, so the last one counts
    for (const vec2 axis : {first.axis, {-first.axis.y, first.axis.x}, second.axis, {-second.axis.y, second.axis.x}}) {
        // The normal faces the side where the second box began, even if its middle has since
        // passed the first one's. With halves of 1, a box that went from x = 3 to -1 gets the
        // normal +x, depth 3 and time 1 - 3 / 4 = 0.25.
        const vec2 normal = glm::dot(axis, between - came) < 0 ? -axis : axis;
        const float entered = -glm::dot(normal, came);
        const float depth = reachAlong(first, normal) + reachAlong(second, normal) - glm::dot(normal, between);
        // `depth - entered` is the overlap before the movement. Where it was already there, or the
        // box did not move inwards, this axis was not the way in. If no axis is left, the plain
        // overlap stands, with time 0.
        if (entered <= 0 || depth - entered > hair) continue;
        const float time = timeOf(depth, entered);
        if (time <= latest) continue;
        latest = time;
        found = Overlap{normal, depth, time};
    }
    return found;
}

std::optional<Crossing> cross(const Shape& shape, vec2 from, vec2 to) {
    const b2RayCastInput line{{from.x, from.y}, {to.x, to.y}, 1};
    b2RayCastOutput output;
    const bool met = shape.isSphere() ? circleOf(shape).RayCast(&output, line, placeOf(shape), 0)
                                      : polygonOf(shape).RayCast(&output, line, placeOf(shape), 0);
    if (!met) return {};
    return Crossing{{output.normal.x, output.normal.y}, output.fraction};
}
