#pragma once
#include "engine/object/Component.h"

/// Moves its object at a velocity, and keeps it out of solids: every solid collider on the object or below it stops at
/// others and slides along them, even if the object was moved by hand. Nothing else moves it: there is no gravity and
/// no spin.
class Body final : public Component {
public:
    static auto fields() { return Fields{field("velocity", &Body::velocity_)}; }

    /// Units a second. It never changes by itself: what runs against a wall goes on where the wall ends.
    void setVelocity(vec3 velocity) { velocity_ = velocity; }
    vec3 velocity() const { return velocity_; }

    /// Pushes it by `way` in all, in addition to its velocity: fast at first, then slower and slower until the time is
    /// over. A new push replaces the last one.
    void push(vec3 way, float seconds = 0.12f);
    bool isPushed() const { return pushesLeft_ > 0; }

    void onEnable() override;
    void onDisable() override;

private:
    friend class Space;
    void renewColliders();
    /// How far it wants to move in the current step.
    vec3 nextWay();

    vec3 velocity_{0};
    vec3 push_{0};        // the last and shortest step of a push; the one before is twice as long, and so on
    int pushesLeft_ = 0;  // steps
    int number_ = 0;      // in the space, while it runs
};
