#include "game/data/UserDataManager.h"
#include "game/data/live/DoubleRecharge.h"
#include "game/net/online/LobbyTerms.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/KqTK.h"
#include "game/ui/Openings.h"
#include "game/ui/Promotions.h"
#include "game/ui/UIManager.h"
#include "game/ui/shop/PhoneShop.h"

namespace {

// The offers that sell diamonds for money. Each may have been used up.
bool sellsFirstPack() { return !profile().HasFirstCharge(); }
bool sellsDaysPack() {
    const auto& summer = LobbyTerms::now().summerActivity;
    return summer && summer->summerTodayCanBuy == 1;
}

/// Announces, once a day, that purchases bring more diamonds at the moment, and leads to one.
class ViewDoubleRechargePanel final : public Component {
public:
    static auto actions() { return Actions{action("go", &ViewDoubleRechargePanel::GoToActivityPanel)}; }

    void onBegin() override { KqOptimization::setToday(DoubleRecharge::RECHARGE_ACTIVITY_KEY); }

private:
    void GoToActivityPanel() {
        KqTK::TKEvent(KqTK::TK_DOUBLE_RECHARGE_ACTIVITY);
        UIManager::close(*this);
        sellsFirstPack() ? Promotions::Instance()->openFirstCharge() : PhoneShop::open(UI_OneDollarPanel);
    }
};
const Registered<ViewDoubleRechargePanel> registered{"ViewDoubleRechargePanel"};

bool open(Openings::Moment now) {
    const DoubleRecharge& offer = DoubleRecharge::shared();
    const bool isTime = now == Openings::synced || now == Openings::offerLeft;
    if (!isTime || !DeviceHelper::hasShop() || KqOptimization::isToday(DoubleRecharge::RECHARGE_ACTIVITY_KEY) ||
        !offer.IsDoubleRechargeOpen() || !offer.IsDoubleRechagePanelOpen() || !(sellsFirstPack() || sellsDaysPack()))
        return false;
    Openings::Instance()->wait(Openings::recharge, [] {
        KqTK::TKEvent(KqTK::TK_OPEN_DOUBLE_RECHARGE_PANEL);
        return UIManager::CreateUI(UI_RechargeActivityPanel) != nullptr;
    });
    return true;
}
const Offer offer{Openings::recharge, open};

}  // namespace
