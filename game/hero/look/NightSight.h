#pragma once
#include "engine/object/Component.h"

/// In the dark the player sees farther in the direction in which their hero aims. This turns its object there, around
/// its z axis.
class NightSight final : public Component {
public:
    void onFrame() override;

private:
    float angle_ = 0;
};
