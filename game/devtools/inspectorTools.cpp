// Tools that developers tick while the game runs. They write their results to the log as errors, so that they stand
// out.

#include "engine/object/World.h"
#include "game/arena/GuideManager.h"
#include "game/combat/AIManager.h"
#include "game/core/GameValues.h"
#include "game/core/debug/ToolBox.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/devtools/KqTools_ClearAllData.h"
#include "game/devtools/NewPlayerCardTestProtocol.h"
#include "game/devtools/tell.h"
#include "game/hero/PlayerEvent.h"
#include "game/match/online/BattleManager.h"
#include "game/net/ProtocolDataManage.h"
#include "game/net/online/Identity.h"
#include "game/platform/KqTimeManage.h"

static HeroSkinManager& heroes() { return *HeroSkinManager::Instance(); }

namespace {

/// Tools for the store and its heroes.
struct KqToolsManager final : ToolBox<KqToolsManager> {
    // Begins with the base's fields, so that those of ToolBox stay available beside hero_id.
    static Fields fields() { return Fields{ToolBox::fields(), field("hero_id", &KqToolsManager::hero_id)}; }
    static std::span<const Tool> tools();

    int hero_id = 1;
};

/// Tools for heroes and their skins.
struct TestHeroSkin final : ToolBox<TestHeroSkin> {
    static Fields fields() {
        return Fields{ToolBox::fields(), field("heroID", &TestHeroSkin::heroID),
                      field("skinID", &TestHeroSkin::skinID)};
    }
    static std::span<const Tool> tools();

    // Inputs for the tools: hasHero reads heroID, hasSkin and setSkin read both, while buySkin and
    // closeSkin read only skinID.
    int heroID = 1, skinID = 1;
};

/// Tools for the new-player card and for the last beaten player.
struct TestNewPlayerCard final : ToolBox<TestNewPlayerCard> {
    static std::span<const Tool> tools();
};

/// Lists the participants of the match.
struct KqGameMessage final : ToolBox<KqGameMessage> {
    static std::span<const Tool> tools();
};

/// Tries out a stopwatch.
struct testKqTime final : ToolBox<testKqTime> {
    static std::span<const Tool> tools();

    // Counts in units of 100 nanoseconds since the Unix epoch. One millisecond is 10,000 of them,
    // so 1,500 ms become 15,000,000. The clock is read in whole milliseconds, so finer differences
    // are lost.
    std::int64_t now() const { return game().clock().unixMilliseconds() * 10'000; }
    // Keeps the start time between the clicks on runStart and runEnd.
    KqTimeItem ti;
};

/// Prints the record of requests.
struct ProtocolDataMessage final : ToolBox<ProtocolDataMessage> {
    static std::span<const Tool> tools();
};

// Classes in an unnamed namespace cannot be named from other files, so these objects tie each of
// them to a string by which it can be found.
const Registered<KqToolsManager> registeredTools{"KqToolsManager"};
const Registered<TestHeroSkin> registeredHeroes{"TestHeroSkin"};
const Registered<TestNewPlayerCard> registeredCard{"TestNewPlayerCard"};
const Registered<KqGameMessage> registeredMatch{"KqGameMessage"};
const Registered<testKqTime> registeredTime{"testKqTime"};
const Registered<ProtocolDataMessage> registeredLedger{"ProtocolDataMessage"};

std::span<const KqToolsManager::Tool> KqToolsManager::tools() {
    // A name for the third member of a Tool. Only printGuidManager sets it here; the other entries
    // keep its default.
    static constexpr bool watches = true;
    // The table has to be static, because the returned span only points to it. The lambdas capture
    // nothing and receive their tool box as an argument, which lets them sit in a constexpr table.
    static constexpr Tool all[]{
        {"printGuidManager", [](auto&) { tell(GuideManager::Instance()->getMessage()); }, watches},
        {"clearAll", [](auto&) { KqTools_ClearAllData::clearAllData(); }},
        {"buySkin", [](auto& own) { profile().setUnlockSkinId(own.hero_id, true); }},
        {"closeSkin", [](auto& own) { profile().setUnlockSkinId(own.hero_id, false); }},
        {"printAll", [](auto&) { KqTools_ClearAllData::printAllPrefs(); }},
        {"testInitSkin",
         [](auto&) {
             // Initialises first, so that the logged message shows the state afterwards.
             heroes().initSkinItemSystem();
             tell(heroes().getMessage());
         }},
        {"testUnLoakHero", [](auto& own) { tell(std::to_string(HeroSkinManager::GetHeroSta(own.hero_id))); }},
        {"clearSkin", [](auto&) { KqTools_ClearAllData::clearSkin(); }}};
    return all;
}

std::span<const TestHeroSkin::Tool> TestHeroSkin::tools() {
    static constexpr Tool all[]{
        {"initSkin",
         [](auto&) {
             // Runs initData, where testInitSkin runs initSkinItemSystem, and then logs the same
             // message.
             heroes().initData();
             tell(heroes().getMessage());
         }},
        {"hasHero", [](auto& own) { tell(written(heroes().isHasHero(own.heroID))); }},
        {"hasSkin", [](auto& own) { tell(written(heroes().isHasSkin(own.heroID, own.skinID))); }},
        {"setSkin", [](auto& own) { heroes().setSelectHeroSkin(own.heroID, own.skinID); }},
        {"buySkin", [](auto& own) { profile().setUnlockSkinId(own.skinID, true); }},
        {"closeSkin", [](auto& own) { profile().setUnlockSkinId(own.skinID, false); }},
        {"GetHeroLogi",  // a selection that is often tested
         [](auto&) {
             // Makes the same call as buySkin for eight fixed numbers; the fields heroID and
             // skinID play no part.
             for (const int hero : {201, 202, 200, 138, 141, 7, 10, 4}) profile().setUnlockSkinId(hero, true);
         }}};
    return all;
}

std::span<const TestNewPlayerCard::Tool> TestNewPlayerCard::tools() {
    // The three tests only call NewPlayerCardTestProtocol and log nothing here themselves;
    // printCurTopKill logs the text that it gets back.
    static constexpr Tool all[]{{"test1", [](auto&) { NewPlayerCardTestProtocol::GetHasActivity(); }},
                                {"test2", [](auto&) { NewPlayerCardTestProtocol::GetNewPlayerActivity(); }},
                                {"test3", [](auto&) { NewPlayerCardTestProtocol::BuyNewPlayerActivity(); }},
                                {"printCurTopKill", [](auto&) { tell(BattleManager::getKillMessage()); }}};
    return all;
}

/// Whether the server places the food, the player's id, the other players with theirs, and the bots.
std::string participants() {
    // The text adds that in offline mode the client does this calculation whatever the flag says.
    // As written returns a std::string, the literals after it are joined as strings.
    std::string text = "血、经验是否由服务器计算" + written(GameValues::Instance()->isUpdateNetFood) +
                       "注意 无论该值如何 离线模式时肯定由客户端计算\r\n我的ID" +
                       std::to_string(Identity::now().userId()) + "\r\n其他玩家\r\n";
    // Only heroes of the type eEnemy are listed, with the number before the name, as in "12:name".
    for (const PlayerEvent* hero : Game::current().world().findAll<PlayerEvent>())
        if (hero->playerType == eEnemy) text += std::to_string(hero->eid) + ":" + hero->object().name() + "\r\n";
    text += "AI\r\n";
    // An entry can be an empty reference, so each one is tested before its name is read.
    for (const Ref<Object>& bot : AIManager::Instance()->m_AIList)
        if (bot) text += "AI名是 " + bot->name() + "\r\n";
    return text;
}

std::span<const KqGameMessage::Tool> KqGameMessage::tools() {
    static constexpr Tool all[]{{"printBattleUID", [](auto&) { tell(participants()); }}};
    return all;
}

std::span<const testKqTime::Tool> testKqTime::tools() {
    // runStart has to come first, as runEnd measures from whatever startTime holds. runEnd leaves
    // startTime alone, so further clicks on it give the time since the same start.
    static constexpr Tool all[]{{"runStart", [](auto& own) { own.ti.startTime = own.now(); }},
                                {"runEnd", [](auto& own) {
                                     KqTimeItem& watch = own.ti;
                                     watch.endTime = own.now();
                                     // Logs both raw times before the difference, so that the
                                     // result of getDiffTimeStr can be checked by hand: times that
                                     // are 10,000,000 apart are one second apart.
                                     tell(std::to_string(watch.startTime) + ":" + std::to_string(watch.endTime));
                                     tell(watch.getDiffTimeStr());
                                 }}};
    return all;
}

std::span<const ProtocolDataMessage::Tool> ProtocolDataMessage::tools() {
    // Logs the same text that kqNode puts on its report.
    static constexpr Tool all[]{{"printFlag", [](auto&) { tell(ProtocolDataManage::printMessage()); }}};
    return all;
}

}  // namespace
