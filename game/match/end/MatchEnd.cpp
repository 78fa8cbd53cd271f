#include "game/match/end/MatchEnd.h"

#include <algorithm>

#include "game/combat/SkillManager.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/hero/LevelManager.h"
#include "game/hero/PlayerEvent.h"
#include "game/match/GameLogic.h"
#include "game/match/Match.h"
#include "game/match/boards/UITimeController.h"
#include "game/match/end/RankedResult.h"
#include "game/match/end/Scorebook.h"
#include "game/match/end/Settlement.h"
#include "game/match/online/Eviction.h"
#include "game/match/panels/GuideEndControl.h"
#include "game/net/online/OneMatch.h"
#include "game/platform/AdsManager.h"
#include "game/platform/KqFightTkManager.h"
#include "game/platform/KqTK.h"
#include "game/ui/UIManager.h"

template class Singleton<MatchEnd>;

/// The panel that shows the result when the time of a mode is over. A mode with a panel of its own adds its row here.
constexpr std::pair<EModeType, UIType> results[]{
    {eOneLimited, UI_SingleLimitedResultView},
    {eTeamLimited, UI_RoomOver},
    {e5V5Limited, UI_Team5V5Over},
    {eBattleRoyale, UI_BattleRoyaleEndPanel},
    {eQualifying, UI_QualifyingSettlement},
};

void MatchEnd::onStart() {
    GameConfigs::shared().over.add(*this, [this](Type why) {
        // A timed room goes on after a hero falls, until its clock ends it.
        if (!MatchPlan::now().isOnline || !ModeRules::now().isTimed) over(why);
    });
    LevelManager::Instance()->levelGained.add(*this, [] { GuideEndControl::onLevelUp(); });
    Settlement::payBonus();
}

bool MatchEnd::isSettling() const {
    const MatchState state = Scorebook::shared().state;
    return state >= MatchState::over && state < MatchState::shown;
}

void MatchEnd::over(Type why) {
    Scorebook& match = Scorebook::shared();
    match.close(why);  // a player who quits has closed it already
    if (match.state != MatchState::over) return;
    match.state = MatchState::inBox;
    if (UITimeController* clock = GameLogic::shared().UITimeController()) {
        clock->EndTime();
        clock->isDeadTimeEnd = false;  // nobody comes back any more
    }
    const ModeRules& mode = ModeRules::now();
    if (mode.hasTeams && !mode.isRanked) saved().set5V5PairData("");  // nothing leads back
    run(settle());
}

/// A player who leaves for an invitation gets only the coins that are saved already. If the server does not count a
/// ranked match, the player is sent to the lobby, or they would be stuck in a match that is over.
Routine MatchEnd::settle() {
    if (Outcome::last().why == Type::GameOver_5v5Match) co_return createGameOverPanel();
    const ModeRules& mode = ModeRules::now();
    if (mode.isRanked) {
        QualifyingDataManager::Instance()->CurClientStatus = QualifyingClientStatus::SETTLEMENT;
        co_await RankedResult::Instance()->settle();
    } else if (mode.hasOneLife) {
        co_await all(Settlement::Instance()->settle(), linger());
    } else {
        co_await Settlement::Instance()->settle();
    }
    if (!mode.isRanked || RankedResult::Instance()->isKnown()) co_return createGameOverPanel();
    Scorebook::shared().state = MatchState::none;
    Eviction::outPlayer();
    AccountSync::Instance()->syncUserData();
}

/// The winner of a battle royale sees the last rival fall.
Routine MatchEnd::linger() {
    constexpr float enough = 1.8f;
    SkillManager::Instance()->hide();
    const PlayerEvent* own = PlayerEvent::own();
    if (own && !own->getIsDead()) co_await seconds(enough);
}

/// Counts the match for its arena, and opens the arenas that the player has now earned.
static void countForArenas(const Outcome& match) {
    ConditionManager& conditions = *ConditionManager::Instance();
    ++profile().arenaData().arenaList.at(match.plan.arena).gameNumber;
    profile().SaveArenaData();
    conditions.onLineBeatNum = OneMatch::now().fightNum;
    conditions.onLineAboveMeBeatNum = OneMatch::now().topFightNum;
    conditions.openArenas();
    for (const EArenaType arena : {eHeigh, eHot, eDark})
        if (profile().getArenaUnlock(arena) && !saved().getArena20161115Report(arena))
            saved().setArena20161115Report(arena);
}

/// Counts the match in all records.
static void count(const Outcome& match) {
    const ModeRules& mode = ModeRules::of(match.plan.mode);
    if (!mode.hasOneLife && !mode.isRanked) countForArenas(match);
    if (!match.isGuided()) KqFightTkManager::Instance()->HandleFightTk();
    KqTK::eventOfGameOver();
}

void MatchEnd::createGameOverPanel() {
    Scorebook::shared().state = MatchState::shown;
    Match::Instance()->resetAndPause();
    const Outcome& match = Outcome::last();
    Settlement::payBonus();
    count(match);
    if (match.plan.isOnline) last_ = entry();
    // A ranked match keeps no score, so there is nothing to show to those who leave it for a friend.
    if (match.why == Type::GameOver_5v5Match && ModeRules::of(match.plan.mode).isRanked) return takeInvitation();
    const auto* own = std::ranges::find(results, match.plan.mode, &std::pair<EModeType, UIType>::first);
    const UIType result = own == std::end(results) ? UI_GameOver : own->second;
    if (!UIManager::CreateUI(result) && !UIManager::GetUI(result)) UIManager::CreateUI(UI_Start);
    if (!ModeRules::now().isRoom) AdsManager::Instance()->endGameAndCheckInsert(1);
}

void MatchEnd::takeInvitation() {
    Settlement::Instance()->payRest();
    UIManager::goHome();
    invitationTaken();
}

void MatchEnd::goHome() {
    constexpr int comingBack = 2;
    Settlement::Instance()->payRest();
    UIManager::goHome();
    AdsManager::Instance()->showOpenScreenAds(comingBack);
}

MatchEnd::Entry MatchEnd::entry() {
    const OneMatch& match = OneMatch::now();
    return {match.roomId, match.entityId, match.roomEnterTime};
}

/// Without the time, a player who comes back to the same place in a room that stays open would look the same.
bool MatchEnd::isEntryOld() const { return OneMatch::now().roomEnterTime != 0 && last_ == entry(); }
