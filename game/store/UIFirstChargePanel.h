#pragma once
#include "game/platform/GamePurchaseManager.h"
#include "game/ui/UIType.h"
#include "game/ui/heroes/HeroFacts.h"
#include "game/ui/heroes/StandingHero.h"
#include "game/ui/shop/PriceTag.h"

/// The first purchase brings a hero besides its diamonds. One template of this panel makes the offer, another
/// celebrates the purchase.
class UIFirstChargePanel : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("buy", &UIFirstChargePanel::onButtonCharge),
                       action("close", &UIFirstChargePanel::onButtonReturn)};
    }

    /// The panel to open when this one is closed.
    void setFromeUIType(UIType from) { m_emFromUI = from; }

    void onCreate() override;
    void onBegin() override;
    void onButtonCharge();
    void onButtonReturn();

private:
    void showPrice(const GamePurchaseManager::Prices& prices);
    void onPaid(const Purchase& purchase);

    Ref<StandingHero> m_sprHero;
    Ref<Label> m_labelHeroName;
    Ref<HeroFacts> facts_;
    Ref<PriceTag> buy_;
    UIType m_emFromUI = UI_Null;
};
