#pragma once
#include "game/ui/Promotions.h"
#include "game/ui/UIManager.h"

/// A button of the row at the top of the lobby. Whether there is anything behind it changes while the lobby is open.
class ILayerOutItem : public Component {
public:
    virtual bool IsActive() const = 0;
};

/// Shows those of its buttons that lead to something, side by side without gaps. It looks again whenever an offer
/// begins or ends.
class LoginTopButtonLayoutLogic : public Component {
public:
    static auto actions() {
        return Actions{action("onClickFirstChargeBtn", &LoginTopButtonLayoutLogic::onClickFirstChargeBtn),
                       opens("OnClickLimitBuyHero", UI_BuyHeroActivities)};
    }

    void onBegin() override;
    void RefreshLayout();

    void onClickFirstChargeBtn() { Promotions::Instance()->openFirstCharge(); }
};
