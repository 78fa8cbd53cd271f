/*
 * Fills an offline match with bots and keeps their number steady. A reset removes the old bots and
 * deals out new strengths; each bot made is put on m_AIList, and a fallen one is replaced only if
 * it is found there. Emptying the list therefore also ends the replacing.
 */
#include "game/combat/AIManager.h"

#include "game/arena/map/MapRandomer.h"
#include "game/combat/AIController.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/data/UserDataManager.h"
#include "game/data/skills/LoadSkill.h"
#include "game/hero/HPController.h"
#include "game/hero/look/KillTitles.h"
#include "game/hero/makeHero.h"
#include "game/net/online/Identity.h"

template class Singleton<AIManager>;

void AIManager::onStart() {
    const bool second = saved().getABTest() == 2;
    m_AIAttriList = second ? LoadSkill::getAIAttributeb() : LoadSkill::getAIAttribute();
}

void AIManager::reset() {
    onStart();
    // Online, only the tuning is renewed: this neither removes bots nor adds them.
    if (MatchPlan::now().isOnline) return;
    clear();
    if (GameValues::Instance()->player) createAIs();
}

void AIManager::clear() {
    if (const Ref<Object>& parent = GameValues::Instance()->AIObjects) parent->destroyChildren();
    m_AIList.clear();
}

void AIManager::createAIs() {
    if (KqDebug::shared().NOT_AI) return;
    // The strengths are dealt out by index. With high 2 and middle 3, bots 0 and 1 are Heigh, 2 to
    // 4 Middle, and 5 to 7 Common.
    const int high = game().random().whole(1, 3), middle = game().random().whole(2, 4);
    for (int i = 0; i < AINumber; ++i) createAI(i < high ? Heigh : i < high + middle ? Middle : Common);
}

/// Nobody looks like the player.
int AIManager::getRandomSkin() {
    constexpr std::array skins{202, 141, 138, 152, 201, 151, 135, 148, 117, 137,
                               118, 1,   11,  13,  129, 136, 143, 150, 20,  125};
    constexpr std::array oldSkins{1, 2, 3, 4, 5, 6, 7, 8, 10, 13};
    const std::span<const int> all = KqDebug::shared().NEW_AI_HERO_LOGIC ? std::span<const int>(skins) : oldSkins;
    const int skin = Game::current().random().any(all);
    // Draws again on a clash, which ends because either list has other skins to offer.
    return skin == profile().getSkinId() ? getRandomSkin() : skin;
}

void AIManager::createAI(EAIType type, bool isAwake) {
    PlayerEvent& bot = makeHero({.playerType = eAI,
                                 .skinId = getRandomSkin(),
                                 .name = GameValues::Instance()->getRandomName(Identity::now().nickName),
                                 .place = MapRandomer::Instance()->randomPosition()});
    bot.setHP(HPController::MAXHPINIT);
    AIController& mind = bot.object().add<AIController>();
    // The level must be there before the mind begins, since it then learns as many skills as its
    // level.
    mind.setLevel(type);
    mind.setEnabled(isAwake);
    if (KqDebug::shared().KILL_AI_LOGIC) {
        constexpr std::array<std::pair<int, int>, 3> kills{{{0, 5}, {5, 30}, {5, 50}}};
        bot.killCount = game().random().whole(kills.at(type).first, kills.at(type).second);
        RefreshKillCount(bot);
    }
    m_AIList.emplace_back(bot.object());
}

void AIManager::destoryAI(Object& bot) {
    const AIController* mind = bot.get<AIController>();
    const EAIType type = mind ? mind->aiType : Common;
    const bool isAwake = !mind || mind->isEnabled();
    // Strength and wakefulness are read above, while the bot still exists. One that is no longer
    // listed, for example after clear(), is destroyed without a successor.
    const bool isBot = std::erase(m_AIList, Ref<Object>(bot)) > 0;
    bot.destroy();
    if (isBot) createAI(type, isAwake);
}

void AIManager::setMinds(bool awake) {
    for (const Ref<Object>& bot : m_AIList)
        if (bot) bot->get<AIController>()->setEnabled(awake);
}
