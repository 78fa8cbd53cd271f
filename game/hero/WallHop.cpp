#include "game/hero/WallHop.h"

#include "engine/space/Collider.h"
#include "game/hero/Fall.h"
#include "game/hero/Look.h"

void WallHop::onEnter(Collider& other) {
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    if (other.tag() != "Wall" || hero.getIsDead() || hero.legs().isHopping_ || hero.fall().isHitted()) return;
    // A wall runs along its own z, so the way over it is its x, to the side that the hero runs to.
    const vec3 right = other.transform().right();
    const vec2 across = glm::normalize(vec2(right.x, right.z));
    run(hop(glm::dot(across, hero.legs().lastWay()) < 0 ? -across : across));
}

Routine WallHop::hop(vec2 across) {
    constexpr int steps = 16;
    constexpr float reach = 0.21f;  // of a step at mid-air, where they are longest
    Legs& legs = *object().get<Legs>();
    Look& look = *object().get<Look>();
    legs.isHopping_ = true;
    look.showTrail(true);
    const bool isLed = object().get<PlayerEvent>()->eid >= 0;  // its own player's device hops, and frames bring it over
    for (int i = 1; i <= steps; ++i) {
        co_await nextFrame();
        const float rise = std::sin(glm::pi<float>() * static_cast<float>(i) / steps);
        if (!isLed) legs.shift(vec3(across.x, 0, across.y) * (rise + 0.3f) * reach);
        look.lift(rise * 0.8f);
    }
    look.lift(0);
    look.showTrail(false);
    legs.isHopping_ = false;
}
