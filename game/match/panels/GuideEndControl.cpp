#include "game/match/panels/GuideEndControl.h"

#include "game/arena/GuideManager.h"
#include "game/combat/AIManager.h"
#include "game/combat/SkillManager.h"
#include "game/core/GameValues.h"
#include "game/hero/LevelManager.h"
#include "game/hero/PlayerEvent.h"
#include "game/hero/Referee.h"
#include "game/match/Match.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/UIManager.h"

static const Registered<GuideEndControl> registered{"GuideEndControl"};

void GuideEndControl::onLevelUp() {
    if (!LevelManager::Instance()->isWon()) return;
    AIManager::Instance()->StopAI();
    GameValues::Instance()->showMoveJoy(false);
    GameValues::Instance()->showArrowJoy(false);
    SkillManager::Instance()->clear();
    GuideManager::Instance()->wudi = true;
    Match::Instance()->saveResult();
    UIManager::CreateUI(UI_GuideEnd);
}

void GuideEndControl::OnClickButton() {
    UIManager::close(*this);
    if (!Whereabouts::now().isAtHome()) return;  // it fell while its last arrow won, and its result is there already
    // The player has won: the match ends as after a fall, but the hero does not fall.
    if (PlayerEvent* own = PlayerEvent::own()) Referee::now().ended(*own);
}
