#include "game/match/end/MatchEnd.h"

#include <algorithm>

#include "game/arena/GuideManager.h"
#include "game/combat/SkillManager.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/hero/LevelManager.h"
#include "game/hero/PlayerEvent.h"
#include "game/match/Aftermath.h"
#include "game/match/GameLogic.h"
#include "game/match/Match.h"
#include "game/match/boards/UITimeController.h"
#include "game/match/end/Books.h"
#include "game/match/end/GameOverGiftManager.h"
#include "game/match/end/RankedResult.h"
#include "game/match/end/RoyaleReward.h"
#include "game/match/end/ScoreReward.h"
#include "game/match/end/Settlement.h"
#include "game/match/online/Eviction.h"
#include "game/match/panels/GameOverpanelManager.h"
#include "game/match/panels/GuideEndControl.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/Whereabouts.h"
#include "game/platform/AdsManager.h"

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
    GameConfigs::shared().over.add(*this, &MatchEnd::gameOver);
    LevelManager::Instance()->levelUp.add(*this, [] { GuideEndControl::onLevelUp(); });
    ScoreReward::pay();
}

void MatchEnd::gameOver(Type type) {
    // A timed room goes on after a hero falls, until its clock ends it.
    if (GameValues::Instance()->OnNet && ModeRules::now().isTimed) return;
    if (isSettling_) return;  // it is being settled already
    Books::shared().close(type);
    type_ = type;
    if (type != Type::GameOver_BattleRoyale && Whereabouts::now().isInGame) ScoreReward::owe();
    if (UITimeController* clock = GameLogic::shared().UITimeController()) clock->EndTime();
    if (type == Type::GameOver) run(settle());
    if (type == Type::GameOver_5v5Match) createGameOverPanel();
    if (type == Type::GameOver_BattleRoyale) run(settleRoyale());
}

/// The arena stays in view for a moment, so that the player sees the last rival fall.
Routine MatchEnd::settleRoyale() {
    isSettling_ = true;
    SkillManager::Instance()->hide();
    co_await all(RoyaleReward::claim(), Settlement::Instance()->BattleEnd(), linger());
    isSettling_ = false;
    Match::Instance()->resetAndPause();
    open(UI_BattleRoyaleEndPanel);
}

Routine MatchEnd::linger() {
    constexpr float enough = 1.8f;
    const PlayerEvent* own = PlayerEvent::own();
    if (own && !own->getIsDead()) co_await seconds(enough);
}

/// `ifShowGiftBox` is called after every match at home, because it also notes the day's best score.
Routine MatchEnd::settle() {
    isSettling_ = true;
    Settlement::Instance()->owe();
    const bool isOnline = GameValues::Instance()->OnNet;
    GameOverGiftManager& gifts = *GameOverGiftManager::Instance();
    if ((!isOnline || ModeRules::now().isRoom) && gifts.ifShowGiftBox() &&
        (isOnline || GuideManager::Instance()->guideStep != StepFourth)) {
        co_await gifts.requestIfOverLimit();
        if (!Settlement::Instance()->OverLimit) Match::Instance()->resetAndPause();
    }
    co_await Settlement::Instance()->BattleEnd();
    isSettling_ = false;
    createGameOverPanel();
}

void MatchEnd::createGameOverPanel() {
    Match::Instance()->resetAndPause();
    Settlement::Instance()->GetReward = true;
    open(UI_GameOver);
    if (auto* result = UIManager::find<GameOverpanelManager>(UI_GameOver)) result->switchType(type_);
}

void MatchEnd::timeOver(Type type) {
    if (isSettling_) return;
    Books::shared().close(type);
    if (ModeRules::now().mode == e5V5Limited)
        NativeDataManager::Instance()->set5V5PairData("");  // there is no match to come back to
    type_ = type;
    if (ModeRules::now().isRanked && type == Type::GameOver) return static_cast<void>(run(settleRanked()));
    if (const ModeRules& mode = ModeRules::now(); mode.isTimed && !mode.ranksKills) getFinalScore();
    if (type != Type::GameOver) return showTimed();
    run(settleTimed());
}

/// Asks first what the day still allows, so that the gift box does not promise more. The arena stays in view until the
/// result covers it.
Routine MatchEnd::settleTimed() {
    isSettling_ = true;
    Settlement::Instance()->owe();
    GameOverGiftManager& gifts = *GameOverGiftManager::Instance();
    if (gifts.ifShowGiftBox()) co_await gifts.requestIfOverLimit();
    co_await Settlement::Instance()->BattleEnd();
    isSettling_ = false;
    showTimed();
}

/// The arena stays in view while the server counts. If no answer comes, the player is sent to the lobby, or they would
/// be stuck in a match that is over.
Routine MatchEnd::settleRanked() {
    isSettling_ = true;
    QualifyingDataManager::Instance()->CurClientStatus = QualifyingClientStatus::SETTLEMENT;
    co_await RankedResult::Instance()->settle();
    isSettling_ = false;
    if (!RankedResult::Instance()->isKnown) {
        Eviction::outPlayer();
        co_return AccountSync::Instance()->syncUserData();
    }
    Match::Instance()->resetAndPause();
    open(UI_QualifyingSettlement);
}

void MatchEnd::showTimed() {
    Match::Instance()->resetAndPause();
    Settlement::Instance()->GetReward = true;
    const auto* result = std::ranges::find(results, ModeRules::now().mode, &std::pair<EModeType, UIType>::first);
    open(result == std::end(results) ? UI_GameOver : result->second);
}

void MatchEnd::goHome() {
    constexpr int comingBack = 2;
    Settlement::Instance()->resetReward();
    UIManager::goHome();
    AdsManager::Instance()->showOpenScreenAds(comingBack);
}

MatchEnd::Entry MatchEnd::entry() {
    const OneMatch& match = OneMatch::now();
    return {match.roomId, match.entityId, match.roomEnterTime};
}

bool MatchEnd::isEntryOld() const { return last_ == entry(); }

void MatchEnd::open(UIType result) {
    if (GameValues::Instance()->OnNet) last_ = entry();
    if (!UIManager::CreateUI(result) && !UIManager::GetUI(result)) UIManager::CreateUI(UI_Start);
}
