#include "game/store/heroes/HeroRoads.h"

#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/BoxEggActivityVarSystem.h"
#include "game/platform/KqTK.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/TipsManager.h"

static const Registered<HeroRoads> registered{"HeroRoads"};

static bool isMachineOpen() {
    const BoxEggActivityVarSystem& boxes = *BoxEggActivityVarSystem::Instance();
    return boxes.boxIsActive == 1 && !boxes.GetAllBoxVarItems().empty();
}

void HeroRoads::onCreate() {
    if (festivals_) festivals_->setActive(AllActivityVarSystem::Instance()->isAnyOpen());
    if (machine_) machine_->setActive(isMachineOpen());
}

Routine HeroRoads::openActivities() {
    KqTK::TKEvent(KqTK::TKE_1220_MAINPENAL_ACTIVITY_CLICK);
    if (!hasNetwork()) co_return;
    if (!co_await AllActivityVarSystem::refreshScores()) co_return tellNoAnswer();
    if (AllActivityVarSystem::Instance()->GetActivityVarItems().empty()) co_return tellPlayer("board_expired_tips"_tid);
    UIManager::close(*this);
    UIManager::CreateUI(UI_DoubleDenierPanel);
}

void HeroRoads::OpenEggActivityPanelLogic() {
    if (!isMachineOpen()) return TipsManager::Instance()->showTipOfTID("board_expired_tips"_tid);
    UIManager::close(*this);
    UIManager::CreateUI(UI_ActivityEggPanel);
}
