#include "game/arena/map/DarkRoom.h"

#include "engine/space/Collider.h"
#include "game/core/GameValues.h"

static const Registered<DarkRoom> registered{"DarkRoom"};

void DarkRoom::cover(const Collider& hero, bool covered) const {
    const GameValues& scene = *GameValues::Instance();
    if (scene.player != &hero.object()) return;
    if (Object* roof = object().child("roof")) roof->setActive(covered);
    if (scene.screenshadow1) scene.screenshadow1->setActive(!covered);
}
