/*
 * Tells whom a hero may target: somebody else, alive and not on its team; notices() also leaves
 * out the hidden.
 */
#include "game/combat/Notice.h"

#include "game/combat/gear/Stealth.h"
#include "game/hero/Friends.h"

bool isRival(const PlayerEvent& hero, const PlayerEvent& other) {
    return &hero != &other && !other.getIsDead() && !Utils::isMyTeam(&hero.object(), &other.object());
}

bool notices(const PlayerEvent& hero, const PlayerEvent& other) {
    return isRival(hero, other) && !Stealth::isHidden(other);
}
