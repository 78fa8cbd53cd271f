/*
 * Fills the panel that sells one hero and keeps it current through events. It shows the hero,
 * price and time at once, then asks the shop for prices. The answer goes to takePrices, which
 * stores this product's price in the shared sale data and raises an event that leads to showPrice.
 * The purchase event leads to showBought.
 */
#include "game/liveops/BuyHeroActivitiesPanelComponent.h"

#include "game/activities/BuyHeroActivitiesDataManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Notices.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/shop/PhoneShop.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<BuyHeroActivitiesPanelComponent> registered{"BuyHeroActivitiesPanelComponent"};

static BuyHeroActivitiesDataManager& sale() { return *BuyHeroActivitiesDataManager::Instance(); }

Fields BuyHeroActivitiesPanelComponent::fields() {
    using Me = BuyHeroActivitiesPanelComponent;
    return Fields{child("all/figure/alive/hero", &Me::hero_), child("all/facts", &Me::facts_),
                  child("all/who", &Me::_heroName),           child("all/left/time", &Me::_time),
                  child("all/buy", &Me::_buyButtonNode),      child("all/bought", &Me::_completeButtonNode)};
}

void BuyHeroActivitiesPanelComponent::onBegin() {
    using Me = BuyHeroActivitiesPanelComponent;
    // Noted on opening, so that closing can tell whether the first charge was made in the
    // meantime.
    _isHasFirstCharge = profile().HasFirstCharge();
    EventDispatcher& events = EventDispatcher::shared();
    events.AddEventListener(eEventBuyHeroActivities_BuySuccsee, *this, &Me::showBought);
    events.AddEventListener(eEventBuyHeroActivities_GetProductData, *this, &Me::showPrice);
    events.AddEventListener(eEventBuyHeroActivities_RefreshTime, *this, &Me::showTime);
    GamePurchaseManager::shared().priced.add(*this, &Me::takePrices);
    showHero();
    showPrice();
    showTime();
    // Comes after the subscriptions, so that even an immediate answer reaches takePrices.
    PhoneShop::askForPrices();
}

void BuyHeroActivitiesPanelComponent::showHero() {
    const SkinItemConfig* hero = ConditionManager::Instance()->getSkinItemConfig(sale().HeroID);
    // Without a config, or if the hero is not on sale, its figure, name and facts are left as they
    // are.
    if (!hero || hero->buy != HeroSkinManager::onSale) return;
    hero_->show(hero->id);
    _heroName->setText(text("skin_name_{skin.id}"_tids(hero->id)));
    facts_->show(*hero);
}

void BuyHeroActivitiesPanelComponent::takePrices(const GamePurchaseManager::Prices& prices) {
    const auto price = prices.find(sale().ProductCode);
    // The answer may lack this product, and then the price known so far stays.
    if (price == prices.end()) return;
    sale().Price = price->second;
    EventDispatcher::shared().InvokeEvent(eEventBuyHeroActivities_GetProductData);
}

void BuyHeroActivitiesPanelComponent::showPrice() {
    // An empty price means that none has come yet, so the button shows a general text until the
    // price event.
    _buyButtonNode->say(PriceTag::next, sale().Price.empty() ? text("firstpay_pay"_tid) : sale().Price);
}

void BuyHeroActivitiesPanelComponent::showTime() { _time->setText(sale().FormatTime()); }

void BuyHeroActivitiesPanelComponent::showBought() {
    _buyButtonNode->object().hide();
    _completeButtonNode->show();
    hero_->cheer();
}

void BuyHeroActivitiesPanelComponent::OnClickBuy() {
    // The sale can end while the panel is open, so this is checked at the click.
    if (!sale().IsOpen()) return tellPlayer("christmas_hero_tid_1"_tid);
    PhoneShop::buy(sale().ProductCode);
}

void BuyHeroActivitiesPanelComponent::OnClickClose() {
    UIManager::close(*this);
    // Opens the success panel only if the first charge went from not made to made while this panel
    // was open. A player who had charged before does not see it again.
    if (!_isHasFirstCharge && profile().HasFirstCharge()) UIManager::CreateUI(UI_FirstChargeSuc);
}
