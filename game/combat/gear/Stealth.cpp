/*
 * Decides in every frame whether the hero is visible, from its legs, its aim, its death and its
 * last shot.
 */
#include "game/combat/gear/Stealth.h"

#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/Look.h"

bool Stealth::isHidden(const PlayerEvent& hero) {
    const Stealth* stealth = hero.object().get<Stealth>();
    return stealth && !stealth->isShown_;
}

void Stealth::onCreate() {
    constexpr double seconds = 1;
    // A shot at 10 s shows the hero until 11 s; another one meanwhile prolongs that.
    object().get<PlayerEvent>()->arrows().fired.add(*this, [this] { seenUntil_ = game().time() + seconds; });
}

void Stealth::onFrame() {
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    const bool isShown =
        hero.legs().isMoving() || hero.attack().isHeld() || hero.getIsDead() || game().time() < seenUntil_;
    // Stores the new state and compares the old one, so a fade starts only on a change.
    if (std::exchange(isShown_, isShown) != isShown) hero.look().tweenAlpha(isShown);
}
