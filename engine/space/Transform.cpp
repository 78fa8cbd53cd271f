/*
 * Turns Euler degrees into quaternions and back, and keeps an object's world matrix and alpha as a
 * cache that is computed on demand. A change marks the object and what is below it stale and
 * notifies the watchers; the next read calls `refresh`, which brings the parents up to date first.
 * That order lets `markStale` stop at a child that is stale already, since whatever is below it is
 * stale too. The setters for the world convert to the parent's space and go through the local
 * ones.
 */
#include "engine/space/Transform.h"

#include <cmath>

#include "engine/object/Object.h"

static float wrapped(float degrees) {
    const float turn = std::fmod(degrees, 360.0f);
    const float positive = turn < 0 ? turn + 360.0f : turn;
    // Adding 360 to a tiny negative remainder such as -0.000001 rounds to 360 itself, which is
    // outside [0, 360), so it becomes 0.
    return positive >= 359.9999f ? 0.0f : positive;
}

quat fromAngles(vec3 degrees) {
    const vec3 half = glm::radians(degrees) * 0.5f;
    const quat x(std::cos(half.x), std::sin(half.x), 0, 0);
    const quat y(std::cos(half.y), 0, std::sin(half.y), 0);
    const quat z(std::cos(half.z), 0, 0, std::sin(half.z));
    return y * x * z;
}

vec3 toAngles(quat rotation) {
    const glm::mat3 m = glm::mat3_cast(glm::normalize(rotation));  // m[column][row]
    const float sinPitch = -m[2][1];
    constexpr float nearlyVertical = 0.99999f;
    // Near the vertical, yaw and roll turn about the same axis and both arguments of the `atan2`
    // calls at the end vanish. This also keeps a sine that rounding took past 1 away from `asin`.
    if (std::abs(sinPitch) > nearlyVertical) {
        const float heading = std::atan2(-m[0][2], m[0][0]);
        return {sinPitch > 0 ? 90.0f : 270.0f, wrapped(glm::degrees(heading)), 0};
    }
    return {wrapped(glm::degrees(std::asin(sinPitch))), wrapped(glm::degrees(std::atan2(m[2][0], m[2][2]))),
            wrapped(glm::degrees(std::atan2(m[0][1], m[1][1])))};
}

float headingOf(vec3 direction) { return wrapped(glm::degrees(std::atan2(direction.x, direction.z))); }

static mat4 poseMatrix(vec3 position, quat rotation, vec3 scale) {
    mat4 pose = glm::mat4_cast(rotation);
    pose[0] *= scale.x;
    pose[1] *= scale.y;
    pose[2] *= scale.z;
    pose[3] = vec4(position, 1);
    return pose;
}

void Transform::markStale() {
    stale_ = true;
    ++changes_;
    for (PoseWatcher* watcher = watchers_; watcher; watcher = watcher->next_) watcher->onMove();
    for (Object* child : object_.children())
        if (!child->transform().stale_) child->transform().markStale();
}

void Transform::forget(PoseWatcher& watcher) {
    PoseWatcher** link = &watchers_;
    while (*link && *link != &watcher) link = &(*link)->next_;
    if (*link) *link = watcher.next_;
}

void Transform::refresh() const {
    const mat4 own = poseMatrix(position_, rotation_, scale_);
    const Object* parent = object_.parent();
    world_ = parent ? parent->transform().toWorld() * own : own;
    worldAlpha_ = parent ? parent->transform().worldAlpha() * alpha_ : alpha_;
    stale_ = false;
}

quat Transform::worldRotation() const {
    const Object* parent = object_.parent();
    return parent ? parent->transform().worldRotation() * rotation_ : rotation_;
}

vec3 Transform::worldScale() const {
    const mat4& world = toWorld();
    // Lengths have no sign, so a mirroring scale of (-2, 1, 1) comes back as (2, 1, 1).
    return {glm::length(vec3(world[0])), glm::length(vec3(world[1])), glm::length(vec3(world[2]))};
}

void Transform::setWorldPosition(vec3 position) {
    const Object* parent = object_.parent();
    const vec3 local = parent ? parent->transform().toLocal(position) : position;
    // Below an object that was shrunk to nothing, all places are the same and none would be right.
    if (std::isfinite(local.x + local.y + local.z)) setPosition(local);
}

void Transform::setWorldRotation(quat rotation) {
    const Object* parent = object_.parent();
    setRotation(parent ? glm::inverse(parent->transform().worldRotation()) * rotation : rotation);
}

// A quarter turn about y at the origin takes an object from (0, 0, 1) to (1, 0, 0) and turns it by
// the same 90 degrees. The axis may have any length but 0.
void Transform::turnAbout(vec3 point, vec3 axis, float degrees) {
    const quat turn = glm::angleAxis(glm::radians(degrees), glm::normalize(axis));
    setWorldPosition(point + turn * (worldPosition() - point));
    setWorldRotation(turn * worldRotation());
}
