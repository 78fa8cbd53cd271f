#pragma once
#include "engine/object/Component.h"

class Walker;

/// Flies straight until it sticks in a wall, hits a hero, or has come as far as it can.
class Arrow : public Component {
public:
    static auto fields() { return Fields{field("speed", &Arrow::speed_), field("range", &Arrow::range_)}; }

    /// Leaves the hand of its thrower.
    void fly(Walker& thrower, vec3 way);

    void onFixedStep() override;
    void onEnter(Collider& other) override;

private:
    void stick();
    void drop();

    float speed_ = 16;
    float range_ = 7;
    float flown_ = 0;
    vec3 way_{0};
    bool flies_ = false;
    Ref<Walker> thrower_;
};
