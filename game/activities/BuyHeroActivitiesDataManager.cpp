/*
 * Closes the hero sale and hands over the hero. The sale ends through the sync's status, the
 * countdown or a purchase, and all three go through setIsOpen(false), which tells the listeners.
 * Whoever opens the sale must set _countDownTime and call setIsOpen(true) before StartCountDown,
 * which does nothing while the sale is closed.
 */
#include "game/activities/BuyHeroActivitiesDataManager.h"

#include "game/core/EventDispatcher.h"
#include "game/core/SingletonMade.h"
#include "game/core/text/Fill.h"
#include "game/data/AtSync.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/props/Goods.h"

template class Singleton<BuyHeroActivitiesDataManager>;

static void raise(EventNameList event) { EventDispatcher::shared().InvokeEvent(event); }

void BuyHeroActivitiesDataManager::setIsOpen(bool open) {
    _isOpen = open;
    raise(eEventBuyHeroActivities_Over);
}

void BuyHeroActivitiesDataManager::AnalysisNetData(int limitHeroStatus) {
    using enum BuyHeroActivitiesStatus;
    const auto status = static_cast<BuyHeroActivitiesStatus>(limitHeroStatus);
    // Open and unknown numbers change nothing, so a sync cannot reopen a sale.
    if (status == Close || status == Expired || status == Bought) setIsOpen(false);
}

std::string BuyHeroActivitiesDataManager::FormatTime() const {
    return timeText(_countDownTime, "{H:02}h:{m:02}m:{s:02}s");
}

void BuyHeroActivitiesDataManager::StartCountDown() {
    if (!_isOpen) return;
    // Cancelled first, so that a second call does not leave two countdowns that each take off a
    // second.
    cancel(&BuyHeroActivitiesDataManager::CountDown);
    every(0, 1, &BuyHeroActivitiesDataManager::CountDown);
}

void BuyHeroActivitiesDataManager::CountDown() {
    // The step from 1 to 0 ends the sale, so the time must be at least 1 when the countdown
    // starts.
    if (--_countDownTime == 0) {
        cancel(&BuyHeroActivitiesDataManager::CountDown);
        setIsOpen(false);
    }
    // Also raised on the last tick, after the event for the end of the sale.
    raise(eEventBuyHeroActivities_RefreshTime);
}

void BuyHeroActivitiesDataManager::BuySuccess() {
    setIsOpen(false);
    raise(eEventBuyHeroActivities_BuySuccsee);
}

namespace {
/// If the server does not mention the sale, it is closed.
struct HeroSale {
    std::optional<int> limitHeroStatus = static_cast<int>(BuyHeroActivitiesStatus::Close);
    WIRE(limitHeroStatus)
};

void takeSale(const HeroSale& reply) {
    if (reply.limitHeroStatus) BuyHeroActivitiesDataManager::Instance()->AnalysisNetData(*reply.limitHeroStatus);
}

const AtSync sale{SyncStep::heroSale, takeSale};

void giveHero() {
    constexpr int hero = BuyHeroActivitiesDataManager::HeroID;
    // The hero is unlocked and marked as new before BuySuccess raises its events, so listeners
    // find it already owned.
    profile().setUnlockSkinId(hero, true);
    HeroSkinManager::Instance()->SetHeroSkinNew(hero);
    BuyHeroActivitiesDataManager::Instance()->BuySuccess();
}
const Goods hero{BuyHeroActivitiesDataManager::ProductCode, giveHero};
}  // namespace
