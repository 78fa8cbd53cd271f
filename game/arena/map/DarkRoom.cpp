#include "game/arena/map/DarkRoom.h"

#include "engine/space/Collider.h"
#include "game/arena/map/GrassMapController.h"
#include "game/core/GameValues.h"

static const Registered<DarkRoom> registered{"DarkRoom"};

/// A fallen hero cannot be touched, as if it had left. But the player still looks at its place, until there is another.
void DarkRoom::cover(const Collider& hero, bool covered) {
    if (GameValues::Instance()->player == &hero.object() && hero.isEnabled()) setCovered(covered);
}

/// Whether the next hero is in the room must be known before anybody sees it: contacts are found only in the next step.
void DarkRoom::onLateFrame() {
    const Ref<Object>& own = GameValues::Instance()->player;
    if (!own || own == known_) return;
    const vec3 place = own->transform().worldPosition();
    setCovered(!GrassMapController::Instance()->IsInBlackRoom(place.x, place.z));
}

void DarkRoom::setCovered(bool covered) {
    known_ = GameValues::Instance()->player;
    if (Object* roof = object().child("roof")) roof->setActive(covered);
    if (const Ref<Object>& night = GameValues::Instance()->screenshadow1) night->setActive(!covered);
}
