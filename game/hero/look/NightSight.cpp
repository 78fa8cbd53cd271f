/*
 * Turns its object towards the heading of the player's own hero, by 0.3 of the remaining angle
 * each frame.
 */
#include "game/hero/look/NightSight.h"

#include "game/hero/Attack.h"

static const Registered<NightSight> registered{"NightSight"};

void NightSight::onFrame() {
    constexpr float softness = 0.3f;
    const PlayerEvent* own = PlayerEvent::own();
    if (!own) return;
    // The remainder takes the shorter way round: from 350 to 10 it is 20, so the angle goes to
    // 356.
    angle_ += std::remainder(own->attack().heading() - angle_, 360.0f) * softness;
    transform().setAngles({0, 0, angle_});
}
