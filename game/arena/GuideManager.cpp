/*
 * Switches a hint label of the scene on and off, and puts the lesson step into words.
 */
#include "game/arena/GuideManager.h"

#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"

template class Singleton<GuideManager>;

void GuideManager::showHint(bool shown) {
    const Ref<Object>& display = GameValues::Instance()->UIRoot;
    // Without a display or a label this does nothing.
    if (Object* hint = display ? display->child("label3") : nullptr) hint->setActive(shown);
}

std::string GuideManager::getMessage() const {
    constexpr std::array names{"None", "StepFirst", "StepSecond", "StepThird", "StepFourth"};
    return std::string("GuideManager.Instance.guideStep") + names.at(static_cast<std::size_t>(guideStep));
}
