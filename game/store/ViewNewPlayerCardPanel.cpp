/*
 * Sells the newcomer card and, while it runs, shows the time left. Payments, server news and the
 * start all lead to refresh, which reads the state from NewPlayerCard, so the panel keeps no copy
 * of it. Prices come separately and change only the button's text.
 */
#include "game/store/ViewNewPlayerCardPanel.h"

#include "game/core/EventDispatcher.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/platform/KqTK.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"
#include "game/ui/shop/PhoneShop.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<ViewNewPlayerCardPanel> registered{"ViewNewPlayerCardPanel"};

static constexpr std::string_view product = "gold_skins_trial_card";

Fields ViewNewPlayerCardPanel::fields() {
    return Fields{child("all/buy", &ViewNewPlayerCardPanel::buyBtn),
                  child("all/running", &ViewNewPlayerCardPanel::buyedLb),
                  child("all/running/time", &ViewNewPlayerCardPanel::lastTimeLb)};
}

void ViewNewPlayerCardPanel::onBegin() {
    // This text stands in until a price arrives, and stays if none does.
    buyBtn->say(PriceTag::next, text("firstpay_pay"_tid));
    EventDispatcher::shared().AddEventListener(eEventNewPlayerCardBtnUpdate, *this, &ViewNewPlayerCardPanel::refresh);
    GamePurchaseManager::shared().priced.add(*this, &ViewNewPlayerCardPanel::SetPriceData);
    GamePurchaseManager::shared().paid.add(*this, &ViewNewPlayerCardPanel::refresh);
    // The end of the countdown does not change the panel directly; NewPlayerCard is told to look,
    // and the panel follows through its events.
    lastTimeLb->over.add(*this, [] { NewPlayerCard::look(); });
    refresh();
    PhoneShop::askForPrices();
}

/// Called after a purchase, and when the server reports a change: the card is active, or has expired.
void ViewNewPlayerCardPanel::refresh() {
    const NewPlayerCard& card = *NewPlayerCard::Instance();
    // The button and the running time follow two separate answers, so neither is derived from the
    // other.
    buyBtn->object().setActive(card.isForSale());
    buyedLb->setActive(card.GetNewCardIsOpen());
    // With no time left the countdown is not started, since a start at zero would have nothing to
    // count.
    if (const double left = card.secondsLeft(); left > 0) lastTimeLb->start(left);
}

void ViewNewPlayerCardPanel::SetPriceData(const GamePurchaseManager::Prices& priceInfo) {
    // The map is searched with a std::string, so the string_view is converted first.
    if (const auto price = priceInfo.find(std::string(product)); price != priceInfo.end())
        buyBtn->say(PriceTag::next, price->second);
}

void ViewNewPlayerCardPanel::BuyCardLogic() {
    KqTK::TKEvent(KqTK::TKE_CLICK_3_BUY);
    PhoneShop::buy(product);
}

void ViewNewPlayerCardPanel::ClosePanelLogic() {
    UIManager::close(*this);
    Openings::Instance()->offerAt(Openings::offerLeft);
}
