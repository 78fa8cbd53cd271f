#include "game/activities/DoubleRecharge.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/KqTK.h"
#include "game/ui/shop/StoreFront.h"

namespace {

/// Announces, once a day, that purchases bring more diamonds at the moment, and leads into the store.
class ViewDoubleRechargePanel final : public Component {
public:
    static auto actions() { return Actions{action("go", &ViewDoubleRechargePanel::GoToActivityPanel)}; }

    void onBegin() override { KqOptimization::setToday(DoubleRecharge::RECHARGE_ACTIVITY_KEY); }

private:
    void GoToActivityPanel() {
        KqTK::TKEvent(KqTK::TK_DOUBLE_RECHARGE_ACTIVITY);
        UIManager::close(*this);
        StoreFront::open(UI_DiamondStore, UI_Null);
    }
};
const Registered<ViewDoubleRechargePanel> registered{"ViewDoubleRechargePanel"};

}  // namespace
