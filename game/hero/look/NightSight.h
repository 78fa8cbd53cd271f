#pragma once
#include "engine/object/Component.h"

/// In the dark the player sees farther where the own hero aims: turns its object there, about its own z.
class NightSight final : public Component {
public:
    void onFrame() override;

private:
    float angle_ = 0;
};
