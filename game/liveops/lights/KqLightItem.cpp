/*
 * Gives a bulb the picture for its type, read from the shared colours of the manager at each
 * refresh.
 */
#include "game/liveops/lights/KqLightItem.h"

#include "game/liveops/lights/KqLightManager.h"

static const Registered<KqLightItem> registered{"KqLightItem"};

void KqLightItem::refresh() {
    const KqLightManager::Colours& colours = KqLightManager::colours();
    sprite->setPicture(lightType == 0 ? colours.Cur_Light_Type1 : colours.Cur_Light_Type2);
}

void KqLightItem::showType(int type) {
    // The remainder turns the 2 that change() passes for a bulb of type 1 back into 0.
    lightType = type % KqLightManager::MAX_LIGHT_TYPE;
    refresh();
}
