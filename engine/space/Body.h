#pragma once
#include "engine/object/Component.h"

/// Moves its object by a velocity, and keeps it out of solids: whatever solid collider lies on it or below it stops at
/// others and slides along them, also when the object was put there by hand. Nothing else moves it: no gravity, no
/// spin.
class Body final : public Component {
public:
    static auto fields() { return Fields{field("velocity", &Body::velocity_)}; }

    /// Units a second. It stays as it is set: who runs on against a wall goes on where the wall ends.
    void setVelocity(vec3 velocity) { velocity_ = velocity; }
    vec3 velocity() const { return velocity_; }

    /// Shoves it by `way` in all, whatever its velocity: fast at first, then ever more slowly, until that time is over.
    /// A new push takes the place of the last.
    void push(vec3 way, float seconds = 0.12f);
    bool isPushed() const { return pushesLeft_ > 0; }

    void onEnable() override;
    void onDisable() override;

private:
    friend class Space;
    void renewColliders();
    /// So far it wants to go in the present step.
    vec3 nextWay();

    vec3 velocity_{0};
    vec3 push_{0};        // the last and shortest step of a push; the one before is twice as long, and so on
    int pushesLeft_ = 0;  // steps
    int number_ = 0;  // in the space, while it runs
};
