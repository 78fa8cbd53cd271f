#include "engine/space/Collider.h"

#include "engine/space/Body.h"
#include "engine/space/Space.h"

static const Registered<BoxCollider> box{"box"};
static const Registered<SphereCollider> sphere{"sphere"};

void Collider::onEnable() {
    space_ = &game().part<Space>();
    transform().watch(*this);
    renew();
}

void Collider::onDisable() {
    transform().forget(*this);
    std::exchange(space_, nullptr)->remove(*this);
}

void Collider::onMove() {
    if (space_) space_->noteChange(*this);
}

void Collider::renew() {
    renewed_ = true;
    onMove();
}

void Collider::setCentre(vec3 centre) {
    centre_ = centre;
    onMove();
}

void Collider::setTrigger(bool trigger) {
    trigger_ = trigger;
    renew();
}

void Collider::ignore(Body& body) {
    ignored_ = body;
    renew();
}

void BoxCollider::setSize(vec3 size) {
    size_ = size;
    onMove();
}

void SphereCollider::setRadius(float radius) {
    radius_ = radius;
    onMove();
}

static vec2 flat(vec3 way) { return {way.x, way.z}; }

/// How far three half edges of a box reach in a direction of the plane.
static float reach(const glm::mat3& edges, vec2 way) {
    return std::abs(glm::dot(flat(edges[0]), way)) + std::abs(glm::dot(flat(edges[1]), way)) +
           std::abs(glm::dot(flat(edges[2]), way));
}

Shape BoxCollider::shape() const {
    const mat4& world = transform().toWorld();
    // The outline is aligned with the box's x axis, or with its z axis where x stands upright. A box that lies on the
    // ground has its length along y, so every edge counts.
    const vec3 x = world[0];
    const vec2 along = glm::dot(flat(x), flat(x)) > x.y * x.y ? flat(x) : flat(world[2]);
    const float length = glm::length(along);
    const vec2 axis = length > 0 ? along / length : vec2(1, 0);
    const vec3 half = size_ * 0.5f;
    const glm::mat3 edges{vec3{world[0]} * half.x, vec3{world[1]} * half.y, vec3{world[2]} * half.z};
    const float height = std::abs(edges[0].y) + std::abs(edges[1].y) + std::abs(edges[2].y);
    const vec3 middle = transform().toWorld(centre());
    return {.centre = flat(middle),
            .half = {reach(edges, axis), reach(edges, {-axis.y, axis.x})},
            .axis = axis,
            .low = middle.y - height,
            .high = middle.y + height};
}

Shape SphereCollider::shape() const {
    const auto world = glm::mat3(transform().toWorld());
    const float largest =
        std::max({glm::dot(world[0], world[0]), glm::dot(world[1], world[1]), glm::dot(world[2], world[2])});
    return Shape::sphere(transform().toWorld(centre()), std::abs(radius_) * std::sqrt(largest));
}
