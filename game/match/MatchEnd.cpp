#include "game/match/MatchEnd.h"

#include "game/core/GameValues.h"
#include "game/core/ModeRules.h"
#include "game/match/GameLogic.h"
#include "game/match/Match.h"
#include "game/match/UITimeController.h"

/// The result that a mode ends with.
static UIType resultOf(EModeType mode) {
    switch (mode) {
        case eOneLimited:
            return UI_SingleLimitedResultView;
        case eTeamLimited:
            return UI_RoomOver;
        case e5V5Limited:
            return UI_Team5V5Over;
        case eBattleRoyale:
            return UI_BattleRoyaleEndPanel;
        case eQualifying:
            return UI_QualifyingSettlement;
        default:
            return UI_GameOver;
    }
}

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
    open(resultOf(ModeRules::now().mode));
}

void MatchEnd::leave() {
    if (UITimeController* clock = GameLogic::shared().UITimeController()) clock->EndTime();
    Match::Instance()->resetAndPause(true, true);
}

void MatchEnd::open(UIType result) const {
    if (!UIManager::CreateUI(result)) UIManager::CreateUI(UI_Start);
}
