#include "game/arena/map/DarkRoom.h"

#include "engine/space/Collider.h"
#include "game/core/GameValues.h"

static const Registered<DarkRoom> registered{"DarkRoom"};

/// A fallen hero cannot be touched, as if it had left. But the player still watches it.
void DarkRoom::cover(const Collider& hero, bool covered) {
    if (GameValues::Instance()->player == &hero.object() && hero.isEnabled()) setCovered(covered);
}

void DarkRoom::onFrame() {
    if (!isCovered_ && !GameValues::Instance()->player) setCovered(true);
}

void DarkRoom::setCovered(bool covered) {
    isCovered_ = covered;
    if (Object* roof = object().child("roof")) roof->setActive(covered);
    if (const Ref<Object>& night = GameValues::Instance()->screenshadow1) night->setActive(!covered);
}
