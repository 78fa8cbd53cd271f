#pragma once
#include <cstdint>
#include <utility>

#include "engine/base/Maths.h"

class Object;

/// Quaternion of Euler degrees, applied z, then x, then y.
quat fromAngles(vec3 degrees);
/// Euler degrees of a rotation, each in [0, 360). At a pitch of 90 all turning is read as yaw: (90, heading, 0).
vec3 toAngles(quat rotation);
/// Degrees about y from +z towards +x, in [0, 360), of a direction in the x–z plane.
float headingOf(vec3 direction);

/// Notified when the world pose of an object may have changed: once, until the pose is read again.
class PoseWatcher {
public:
    virtual void onMove() = 0;

protected:
    ~PoseWatcher() = default;

private:
    friend class Transform;
    PoseWatcher* next_ = nullptr;
};

/// Where an object stands, how it is turned and how large it is, under its parent and in the world.
/// Left-handed, y up, angles in degrees.
class Transform {
public:
    explicit Transform(Object& object) : object_(object) {}

    vec3 position() const { return position_; }
    quat rotation() const { return rotation_; }
    vec3 angles() const { return toAngles(rotation_); }
    vec3 scale() const { return scale_; }
    void setPosition(vec3 position) {
        position_ = position;
        touch();
    }
    void setRotation(quat rotation) {
        rotation_ = rotation;
        touch();
    }
    void setAngles(vec3 degrees) { setRotation(fromAngles(degrees)); }
    void setScale(vec3 scale) {
        scale_ = scale;
        touch();
    }
    void setScale(float scale) { setScale(vec3(scale)); }

    /// How opaque this object and everything below it is drawn, from 0 to 1.
    float alpha() const { return alpha_; }
    void setAlpha(float alpha) {
        alpha_ = alpha;
        touch();
    }
    /// Its own alpha times that of its parents.
    float worldAlpha() const {
        if (stale_) refresh();
        return worldAlpha_;
    }

    vec3 worldPosition() const { return vec3(toWorld()[3]); }
    quat worldRotation() const;
    vec3 worldAngles() const { return toAngles(worldRotation()); }
    vec3 worldScale() const;
    void setWorldPosition(vec3 position);
    void setWorldRotation(quat rotation);
    void setWorldAngles(vec3 degrees) { setWorldRotation(fromAngles(degrees)); }

    /// Matrix from this object's space to the world's.
    const mat4& toWorld() const {
        if (stale_) refresh();
        return world_;
    }
    mat4 toLocal() const { return glm::inverse(toWorld()); }
    vec3 toWorld(vec3 point) const { return vec3(toWorld() * vec4(point, 1)); }
    vec3 toLocal(vec3 point) const { return vec3(toLocal() * vec4(point, 1)); }

    /// Its own axes, as directions in the world.
    vec3 right() const { return worldRotation() * vec3(1, 0, 0); }
    vec3 up() const { return worldRotation() * vec3(0, 1, 0); }
    vec3 forward() const { return worldRotation() * vec3(0, 0, 1); }

    /// Moves along its own axes.
    void move(vec3 way) { setPosition(position_ + rotation_ * way); }
    /// Turns about its own axes, by Euler degrees.
    void turn(vec3 degrees) { setRotation(rotation_ * fromAngles(degrees)); }
    /// Swings around a point of the world, and turns along with the swing.
    void turnAbout(vec3 point, vec3 axis, float degrees);

    /// Changes whenever the world pose may have changed since it was last read, so that colliders and pictures can skip
    /// what rests. Read the world pose after noticing a change, or the next one goes unnoticed.
    std::uint32_t changes() const { return changes_; }
    /// The same as a notification, for those who would ask every step. A watcher must call `forget` before it is
    /// destroyed.
    void watch(PoseWatcher& watcher) { watcher.next_ = std::exchange(watchers_, &watcher); }
    void forget(PoseWatcher& watcher);

private:
    friend class Object;
    void touch() {
        if (!stale_) markStale();
    }
    void markStale();      // and everything below
    void refresh() const;  // brings the parents' matrices up to date first

    vec3 position_{0};
    mutable bool stale_ = true;
    std::uint32_t changes_ = 1;
    quat rotation_{1, 0, 0, 0};
    vec3 scale_{1};
    Object& object_;
    mutable mat4 world_{1};
    float alpha_ = 1;
    mutable float worldAlpha_ = 1;
    PoseWatcher* watchers_ = nullptr;
};
