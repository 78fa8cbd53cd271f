#include "engine/space/contacts/Shape.h"

#include <box2d/b2_circle_shape.h>
#include <box2d/b2_collision.h>
#include <box2d/b2_polygon_shape.h>

Shape Shape::box(vec3 centre, vec3 size, float degrees) {
    const float angle = glm::radians(degrees);
    const vec3 half = glm::abs(size) * 0.5f;
    return {.centre = {centre.x, centre.z},
            .half = {half.x, half.z},
            .axis = {std::cos(angle), -std::sin(angle)},
            .low = centre.y - half.y,
            .high = centre.y + half.y};
}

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

std::optional<Overlap> overlap(const Shape& first, const Shape& second) {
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
    found.Initialize(&manifold, one, first.radius, other, second.radius);
    float depth = -found.separations[0];
    if (manifold.pointCount > 1) depth = std::max(depth, -found.separations[1]);
    return Overlap{{found.normal.x, found.normal.y}, depth};
}
