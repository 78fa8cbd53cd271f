/*
 * Offers a hero with the first purchase, and serves again as the celebration once it is paid. The
 * offer listens for prices and payments; a first payment closes it and opens the celebration,
 * which inherits the panel to return to. Closing either one leads back to that panel.
 */
#include "game/store/UIFirstChargePanel.h"

#include "game/core/sound/AudioManager.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/net/online/LobbyTerms.h"
#include "game/platform/KqTK.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"
#include "game/ui/shop/PhoneShop.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<UIFirstChargePanel> registered{"UIFirstChargePanel"};

static const std::string product = "diamonds_60";

Fields UIFirstChargePanel::fields() {
    return Fields{child("all/figure/alive/hero", &UIFirstChargePanel::m_sprHero),
                  child("all/who", &UIFirstChargePanel::m_labelHeroName),
                  child("all/facts", &UIFirstChargePanel::facts_), child("all/buy", &UIFirstChargePanel::buy_)};
}

/// Shows the hero that the server offered last.
void UIFirstChargePanel::onCreate() {
    const int offered = LobbyTerms::now().m_nFirstChargeRewardSkinId;
    const SkinItemConfig* hero = ConditionManager::Instance()->getSkinItemConfig(offered);
    // An id without a row leaves the template's picture and texts as they are.
    if (!hero) return;
    m_sprHero->show(hero->id);
    m_labelHeroName->setText(text("skin_name_{skin.id}"_tids(hero->id)));
    facts_->show(*hero);
}

void UIFirstChargePanel::onBegin() {
    // After the first purchase there is nothing left to sell here, so the panel neither listens
    // nor asks for prices.
    if (profile().HasFirstCharge()) return;
    GamePurchaseManager::shared().paid.add(*this, &UIFirstChargePanel::onPaid);
    GamePurchaseManager::shared().priced.add(*this, &UIFirstChargePanel::showPrice);
    // Asked last, so that the listeners are in place even if the prices come at once.
    PhoneShop::askForPrices();
}

void UIFirstChargePanel::showPrice(const GamePurchaseManager::Prices& prices) {
    // A price list without this product leaves the button's text alone.
    if (const auto price = prices.find(product); price != prices.end()) buy_->say(PriceTag::next, price->second);
}

void UIFirstChargePanel::onButtonCharge() {
    KqTK::TKEvent(KqTK::TKE_CLICK_6_BUY);
    PhoneShop::buy(product);
}

void UIFirstChargePanel::onPaid(const Purchase& purchase) {
    // Further payments also raise this event, but must not celebrate again.
    if (!purchase.isFirst) return;
    UIManager::close(*this);
    AudioManager::Instance()->playJingle("levelup"_sound);
    if (auto* feast = UIManager::open<UIFirstChargePanel>(UI_FirstChargeSuc)) feast->setFromeUIType(m_emFromUI);
}

void UIFirstChargePanel::onButtonReturn() {
    UIManager::close(*this);
    // UI_Null means that no panel has to be created again.
    if (m_emFromUI != UI_Null) UIManager::CreateUI(m_emFromUI);
    Openings::Instance()->offerAt(Openings::offerLeft);
}
