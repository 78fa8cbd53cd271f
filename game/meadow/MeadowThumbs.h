#pragma once
#include "engine/device/Sticks.h"
#include "engine/motion/Clips.h"

/// Lets the player's sticks drive the hero on the meadow, and shows how far it has grown.
class MeadowThumbs : public Component {
public:
    static auto fields() { return Fields{field("camera", &MeadowThumbs::camera_)}; }

    void onBegin() override;

private:
    void onStick(const StickEvent& event);
    void onStickEnd(const StickEvent& event);
    void grow();
    void feel();

    Ref<Clips> camera_;  // shakes with the hero
};
