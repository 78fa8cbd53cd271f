/*
 * Switches parts of the scene on and off, skipping references that are not set, and hands out
 * names from a pool that shrinks with each pick.
 */
#include "game/core/GameValues.h"

#include "engine/widget/controls/Joystick.h"
#include "engine/widget/controls/Slider.h"
#include "game/core/SingletonMade.h"

template class Singleton<GameValues>;

void GameValues::onStart() {
    if (skyPanel) skyPanel->hide();
    if (Slider* bar = ExpArticle ? ExpArticle->get<Slider>() : nullptr) bar->setValue(0);
}

void GameValues::takeNames(std::vector<std::string> names) { m_currentNameList = m_nameList = std::move(names); }

void GameValues::showArrowJoy(bool shown) {
    if (arrowJoy) arrowJoy->setActive(shown);
}

void GameValues::showMoveJoy(bool shown) {
    if (moveJoy) moveJoy->setActive(shown);
}

void GameValues::showQuit(bool shown) {
    if (quitGameBtn) quitGameBtn->setActive(shown);
}

void GameValues::enableSticks(bool enabled) {
    for (const Ref<Object>& stick : {moveJoy, arrowJoy})
        if (Joystick* joystick = stick ? stick->get<Joystick>() : nullptr) joystick->setEnabled(enabled);
}

std::string GameValues::getRandomName(std::string_view taken) {
    constexpr std::size_t fewest = 9;
    // Refills once nine or fewer are left: of 30 names, 21 are handed out first. The unused ones
    // return too, without doubling.
    if (m_currentNameList.size() <= fewest) m_currentNameList = m_nameList;
    // Must follow the refill, which can bring this name back.
    std::erase(m_currentNameList, taken);
    // Reached when the list is empty or held nothing but `taken`.
    if (m_currentNameList.empty()) return "";
    const int index = game().random().whole(0, static_cast<int>(m_currentNameList.size()));
    std::string name = std::move(m_currentNameList[index]);
    m_currentNameList.erase(m_currentNameList.begin() + index);
    return name;
}
