#include "game/combat/AIManager.h"

#include "game/core/NativeDataManager.h"

void AIManager::onStart() {
    const bool second = NativeDataManager::Instance()->getABTest() == 2;
    m_AIAttriList = second ? LoadSkill::getAIAttributeb() : LoadSkill::getAIAttribute();
}
