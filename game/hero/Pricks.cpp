/*
 * Plays the hit effect on a living hero that enters the collider while the spikes are out.
 */
#include "game/hero/Pricks.h"

#include "engine/space/Collider.h"
#include "game/hero/look/PlayerEffect.h"

static const Registered<Pricks> registered{"Pricks"};

void Pricks::onEnter(Collider& other) {
    const PlayerEvent* hero = isOut ? other.object().get<PlayerEvent>() : nullptr;
    if (hero && !hero->getIsDead()) PlayerEffect::Instance()->Hitted(*hero);
}
