#include "game/match/MatchEnd.h"

#include <algorithm>

#include "game/core/GameValues.h"
#include "game/core/ModeRules.h"
#include "game/match/GameLogic.h"
#include "game/match/Match.h"
#include "game/match/UITimeController.h"

/// What shows the result when a mode's time is over. Whoever adds such a panel adds its row.
constexpr std::pair<EModeType, UIType> results[]{
    {eOneLimited, UI_SingleLimitedResultView},
    {eTeamLimited, UI_RoomOver},
    {e5V5Limited, UI_Team5V5Over},
    {eBattleRoyale, UI_BattleRoyaleEndPanel},
    {eQualifying, UI_QualifyingSettlement},
};

void MatchEnd::onStart() { GameConfigs::shared().over.add(*this, &MatchEnd::gameOver); }

void MatchEnd::gameOver(Type type) {
    const GameValues& scene = *GameValues::Instance();
    if (scene.skyPanel) scene.skyPanel->hide();
    // A timed room goes on without whoever fell, until its clock ends it.
    if (scene.OnNet && ModeRules::now().isTimed) return;
    type_ = type;
    leave();
    open(type == Type::GameOver_BattleRoyale ? UI_BattleRoyaleEndPanel : UI_GameOver);
}

void MatchEnd::timeOver(Type type) {
    type_ = type;
    leave();
    const auto* result = std::ranges::find(results, ModeRules::now().mode, &std::pair<EModeType, UIType>::first);
    open(result == std::end(results) ? UI_GameOver : result->second);
}

void MatchEnd::leave() {
    if (UITimeController* clock = GameLogic::shared().UITimeController()) clock->EndTime();
    Match::Instance()->resetAndPause(true, true);
}

void MatchEnd::open(UIType result) const {
    if (!UIManager::CreateUI(result)) UIManager::CreateUI(UI_Start);
}
