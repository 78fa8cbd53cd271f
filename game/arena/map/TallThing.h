#pragma once
#include "engine/object/Component.h"

/// Marks something that tall things must not conceal: a hero's shadow. The shadow of a hidden hero is transparent and
/// has no effect, so it does not give the hero away.
class InSight : public Component {};

/// A tree, rock or landmark that can conceal a hero behind it. It becomes transparent while a hero is there, whether
/// the player's or an opponent's.
class TallThing : public Component {
public:
    static auto fields() { return Fields{field("height", &TallThing::height_), field("width", &TallThing::width_)}; }

    void onLateFrame() override;

private:
    float height_ = 2, width_ = 1.8f;
    bool faded_ = false;
};
