#include "game/arena/GuideManager.h"

#include "game/core/GameValues.h"

void GuideManager::showHint(bool shown) {
    const Ref<Object>& display = GameValues::Instance()->UIRoot;
    if (Object* hint = display ? display->child("label3") : nullptr) hint->setActive(shown);
}
