/*
 * Declares the panel that offers a single hero for purchase. Its fields are bound to child nodes
 * by path, its two actions lead to the click handlers, and onBegin fills it through the private
 * show methods, which also answer later events.
 */
#pragma once
#include "game/platform/GamePurchaseManager.h"
#include "game/ui/heroes/HeroFacts.h"
#include "game/ui/heroes/StandingHero.h"
#include "game/ui/shop/PriceTag.h"

/// Sells one hero for real money, for some days.
class BuyHeroActivitiesPanelComponent : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("buy", &BuyHeroActivitiesPanelComponent::OnClickBuy),
                       action("close", &BuyHeroActivitiesPanelComponent::OnClickClose)};
    }

    void onBegin() override;
    void OnClickBuy();
    void OnClickClose();

private:
    void showHero();
    void takePrices(const GamePurchaseManager::Prices& prices);
    void showPrice();
    void showTime();
    void showBought();

    Ref<StandingHero> hero_;
    Ref<HeroFacts> facts_;
    Ref<Label> _heroName, _time;
    Ref<PriceTag> _buyButtonNode;
    Ref<Object> _completeButtonNode;
    // Set once in onBegin and not updated, for comparison on closing.
    bool _isHasFirstCharge = false;
};
