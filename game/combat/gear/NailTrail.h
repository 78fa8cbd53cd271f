#pragma once
#include "game/hero/PlayerEvent.h"

/// Its hero leaves spikes behind, which vanish after a while.
class NailTrail final : public Component {
public:
    void onCreate() override { last_ = transform().position(); }
    void onFrame() override;

private:
    void createNail();

    vec3 last_{0};  // where the last spike is
};
