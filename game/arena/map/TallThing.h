#pragma once
#include "engine/object/Component.h"

/// On what must not be lost behind tall things: a hero's shadow. One that hides has no colour left, and is not given
/// away.
class InSight : public Component {};

/// A tree, a rock or a landmark that would hide who stands behind it: it is faint as long as a hero does, the player's
/// or a rival's.
class TallThing : public Component {
public:
    static auto fields() { return Fields{field("height", &TallThing::height_), field("width", &TallThing::width_)}; }

    void onLateFrame() override;

private:
    float height_ = 2, width_ = 1.8f;
    bool faded_ = false;
};
