#pragma once
#include "game/hero/PlayerEvent.h"

/// Runs for food, as new players do, while the bots' mind aims and shoots. So matches take as long, and offers come as
/// often, as for somebody who has just begun.
class Newcomer final : public Component {
public:
    static constexpr int order = 1;  // after the bots' mind, which strolls

    void onCreate() override { hero_ = object().get<PlayerEvent>(); }
    void onFrame() override;

private:
    void look();

    PlayerEvent* hero_ = nullptr;
    vec2 way_{1, 0};
    vec3 last_{0};
    double nextLook_ = 0;
};
