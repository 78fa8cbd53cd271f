/*
 * Queues a daily announcement of the recharge offer and leads from it into the diamond store. The
 * function open decides at certain moments whether the offer applies; the panel itself marks the
 * day as used.
 */
#include "game/data/live/DoubleRecharge.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/KqTK.h"
#include "game/ui/Openings.h"
#include "game/ui/shop/StoreFront.h"

namespace {

/// Announces, once a day, that purchases bring more diamonds at the moment, and leads into the store.
class ViewDoubleRechargePanel final : public Component {
public:
    static auto actions() { return Actions{action("go", &ViewDoubleRechargePanel::GoToActivityPanel)}; }

    // The day is marked when the panel begins, not when it is queued, so an announcement that
    // never appears does not use up the day.
    void onBegin() override { KqOptimization::setToday(DoubleRecharge::RECHARGE_ACTIVITY_KEY); }

private:
    void GoToActivityPanel() {
        KqTK::TKEvent(KqTK::TK_DOUBLE_RECHARGE_ACTIVITY);
        UIManager::close(*this);
        StoreFront::open(UI_DiamondStore, UI_Null);
    }
};
const Registered<ViewDoubleRechargePanel> registered{"ViewDoubleRechargePanel"};

bool open(Openings::Moment now) {
    const DoubleRecharge& offer = DoubleRecharge::shared();
    const bool isTime = now == Openings::synced || now == Openings::offerLeft;
    if (!isTime || !DeviceHelper::hasShop() || KqOptimization::isToday(DoubleRecharge::RECHARGE_ACTIVITY_KEY) ||
        !offer.IsDoubleRechargeOpen() || !offer.IsDoubleRechagePanelOpen())
        return false;
    // The panel is created only when the queued function is called, and its result tells whether
    // that worked. The return value below only says that the offer was queued.
    Openings::Instance()->wait(Openings::recharge, [] {
        KqTK::TKEvent(KqTK::TK_OPEN_DOUBLE_RECHARGE_PANEL);
        return UIManager::CreateUI(UI_RechargeActivityPanel) != nullptr;
    });
    return true;
}
const Offer offer{Openings::recharge, open};

}  // namespace
