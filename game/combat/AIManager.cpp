#include "game/combat/AIManager.h"

#include "game/arena/MapRandomer.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/hero/HPController.h"
#include "game/hero/makeHero.h"

void AIManager::onStart() {
    const bool second = NativeDataManager::Instance()->getABTest() == 2;
    m_AIAttriList = second ? LoadSkill::getAIAttributeb() : LoadSkill::getAIAttribute();
}

void AIManager::reset() {
    onStart();
    if (GameValues::Instance()->OnNet) return;
    clear();
    if (GameValues::Instance()->player) createAI();
}

void AIManager::clear() {
    if (const Ref<Object>& parent = GameValues::Instance()->AIObjects) parent->destroyChildren();
    m_AIList.clear();
}

int AIManager::getRandomSkin() {
    constexpr std::array skins{202, 141, 138, 152, 201, 151, 135, 148, 117, 137,
                               118, 1,   11,  13,  129, 136, 143, 150, 20,  125};
    return skins.at(static_cast<std::size_t>(Game::current().random().whole(0, skins.size())));
}

void AIManager::createAI() {
    PlayerEvent& bot = makeHero({.playerType = eAI,
                                 .skinId = getRandomSkin(),
                                 .name = GameValues::Instance()->getRandomName(),
                                 .place = MapRandomer::Instance()->randomPosition(),
                                 .parent = GameValues::Instance()->AIObjects.get()});
    bot.now.defence = 0;
    bot.setHP(HPController::MAXHPINIT);
    m_AIList.emplace_back(bot.object());
}

void AIManager::destoryAI(Object& bot) {
    const bool isBot = std::erase(m_AIList, Ref<Object>(bot)) > 0;
    bot.destroy();
    if (isBot) createAI();
}
