#pragma once
#include "engine/object/Component.h"

/// A tree, a rock or a large monster that would hide who stands behind it: it fades while that is the player's hero.
class TallThing : public Component {
public:
    static auto fields() { return Fields{field("height", &TallThing::height_), field("width", &TallThing::width_)}; }

    void makeWayFor(vec3 hero);

private:
    float height_ = 2, width_ = 1.8f;
    bool faded_ = false;
};
