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

    void onEnable() override;
    void onDisable() override;

private:
    friend class Space;
    void renewColliders();

    vec3 velocity_{0};
    int number_ = 0;  // in the space, while it runs
};
