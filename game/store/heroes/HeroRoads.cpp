/*
 * Sends the player from a hero panel to the place where a hero can be won, or tells why that is
 * not possible now. lead chooses the way by the hero's prize; the panel's buttons use the same two
 * openers, which check for themselves that something is open. goTo closes the panel, so it comes
 * last on each path.
 */
#include "game/store/heroes/HeroRoads.h"

#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/BoxEggActivityVarSystem.h"
#include "game/activities/Festival.h"
#include "game/activities/HeroPrize.h"
#include "game/core/Notices.h"
#include "game/core/text/Fill.h"
#include "game/data/ActivityConstant.h"
#include "game/data/sync/AccountSync.h"
#include "game/platform/KqTK.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TipsManager.h"

static const Registered<HeroRoads> registered{"HeroRoads"};

static bool isMachineOpen() { return BoxEggActivityVarSystem::Instance()->isOpen(); }

void HeroRoads::onCreate() {
    AccountSync::Instance()->ended.add(*this, &HeroRoads::refresh);
    refresh();
}

/// Also called when a festival begins or ends while the panel is open.
void HeroRoads::refresh() {
    // Either button may be missing from a panel, hence the tests.
    if (festivals_) festivals_->setActive(AllActivityVarSystem::Instance()->isAnyOpen());
    if (machine_) machine_->setActive(isMachineOpen());
}

void HeroRoads::lead(int hero) {
    const HeroPrize prize = HeroPrize::of(hero);
    if (!prize.isOn) return TipsManager::Instance()->showTipOnce(whenBack(prize));
    // Stored before a panel opens, so that it is already there when the next screen begins.
    ActivityConstant::shared().wanted = prize.festival;
    switch (prize.place) {
        case HeroPrize::shop: return OnDoubleDenierClick();
        case HeroPrize::eggs: return OpenEggActivityPanelLogic();
        case HeroPrize::week: return goTo(UI_SevenLoginActivity);
        case HeroPrize::christmas: return goTo(UI_ChristmasPanel);
        case HeroPrize::nowhere: return;
    }
}

std::string HeroRoads::whenBack(const HeroPrize& prize) {
    const Festival* festival = Festival::find(prize.festival);
    // A prize that belongs to no known festival gets the general text for something expired.
    return festival ? filled(text("hero_comes_back"_tid), text(festival->name)) : text("board_expired_tips"_tid);
}

void HeroRoads::goTo(UIType panel) {
    UIManager::close(*this);
    UIManager::CreateUI(panel);
}

Routine HeroRoads::openActivities() {
    KqTK::TKEvent(KqTK::TKE_1220_MAINPENAL_ACTIVITY_CLICK);
    if (!hasNetwork()) co_return;
    const auto scores = co_await AllActivityVarSystem::refreshScores();
    if (!scores) co_return tellNoAnswer();
    // Asked after the wait, since the last activity may have ended meanwhile. Each early return
    // leaves this panel open.
    if (!AllActivityVarSystem::Instance()->isAnyOpen()) co_return tellPlayer("board_expired_tips"_tid);
    goTo(UI_DoubleDenierPanel);
}

void HeroRoads::OpenEggActivityPanelLogic() {
    if (!isMachineOpen()) return tellPlayer("board_expired_tips"_tid);
    goTo(UI_ActivityEggPanel);
}
