/*
 * Lists heroes that are sold as store products and starts the purchase when a card is tapped.
 * onBegin builds the cards once from the store's rows; after that, prices, purchases and a clock
 * only change what is shown. Prices and purchases arrive with a product id, which is matched
 * against the rows kept in items_.
 */
#include "game/store/heroes/UIBuyHeroPanel.h"

#include "engine/base/Parse.h"
#include "engine/object/Template.h"
#include "engine/widget/layout/Grid.h"
#include "game/core/Day.h"
#include "game/core/EventDispatcher.h"
#include "game/core/TimeHelper.h"
#include "game/core/text/Fill.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/net/online/LobbyTerms.h"
#include "game/ui/heroes/HeroFeast.h"
#include "game/ui/shop/PhoneShop.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<UIBuyHeroPanel> registered{"UIBuyHeroPanel"};

void UIBuyHeroPanel::onBegin() {
    constexpr std::array windows{"hero_window_dusk"_picture, "hero_window_violet"_picture};
    constexpr std::size_t most = 4;
    for (const DiamondItemData& row : StoreDataManager::Instance()->getDiamondDataList()) {
        int id = 0;
        const bool isHero = row.isShow == DiamondItemData::heroSale && parse(row.picId, id);
        const SkinItemConfig* hero = isHero ? ConditionManager::Instance()->getSkinItemConfig(id) : nullptr;
        // Passes over rows of another kind, a picId that is not a number and a hero that is not in
        // the table. Once four cards exist, further rows are passed over too.
        if (!hero || items_.size() == most) continue;
        HeroCard& card =
            *game().part<Templates>().copy("prefab/Skins/item_skin"_template, heroes_.get())->get<HeroCard>();
        card.show(*hero, windows.at(items_.size() % 2));
        card.chosen.add(*this, [product = row.id](HeroCard&) { PhoneShop::buy(product); });
        items_.push_back({row, card});
    }
    heroes_->get<Grid>()->layOut();
    RefreshUI();
    EventDispatcher::shared().AddEventListener(eEventBuyHeroActivities_BuySuccsee, *this, &UIBuyHeroPanel::RefreshUI);
    GamePurchaseManager::shared().priced.add(*this, &UIBuyHeroPanel::SetPriceData);
    GamePurchaseManager::shared().paid.add(*this, &UIBuyHeroPanel::OnPurchaseSuccess);
    // Asked only after the listeners are in place, so that an answer that comes at once is not
    // missed. Until then the cards show the price from the row.
    PhoneShop::askForPrices();
    every(1, 1, &UIBuyHeroPanel::countDown);
}

void UIBuyHeroPanel::RefreshUI() {
    for (const auto& [row, card] : items_)
        if (profile().getIsUnlockSkinId(card->hero().id))
            card->showNote(text("hero_owned"_tid));
        else
            card->showTag().say(PriceTag::now, row.price);
}

void UIBuyHeroPanel::SetPriceData(const GamePurchaseManager::Prices& priceInfo) {
    // A product without a new price keeps its old one.
    for (Item& item : items_)
        if (const auto price = priceInfo.find(item.heroData.id); price != priceInfo.end())
            item.heroData.price = price->second;
    RefreshUI();
}

void UIBuyHeroPanel::OnPurchaseSuccess(const Purchase& purchase) {
    RefreshUI();
    for (const Item& item : items_)
        if (item.heroData.id == purchase.productId) HeroFeast::celebrate(item.card->hero().id);
}

/// Shows no clock unless the server has said when the sale ends.
void UIBuyHeroPanel::countDown() {
    const auto& summer = LobbyTerms::now().summerActivity;
    const auto end = summer ? TimeHelper::dateOf(summer->summerHeroEndTime) : std::nullopt;
    if (!end) return;
    const std::int64_t now = Day::Instance()->now(), zone = game().clock().zoneMinutes(now);
    // In seconds. The end counts by the local clock, so the zone's minutes are taken off as well:
    // an end of 100000, a now of 90000000 ms and a zone of 60 give 100000 - 90000 - 3600 = 6400.
    const std::int64_t left = end->time_since_epoch().count() - now / 1000 - zone * 60;
    Txt_TimeCountDown->setText(GetDountDown(std::max<std::int64_t>(left, 0)));
}
