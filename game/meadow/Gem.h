#pragma once
#include "engine/object/Component.h"

/// Food for whoever comes near: jumps into the mouth, and grows again elsewhere after a while.
class Gem : public Component {
public:
    static auto fields() { return Fields{field("pause", &Gem::pause_)}; }

    void onCreate() override;
    void onEnter(Collider& other) override;

private:
    Routine beEaten(Ref<Object> eater);
    void grow();

    float pause_ = 5;  // seconds until the next one grows
    bool eaten_ = false;
};
