/*
 * Decides how a player can get a hero and shows the answer on a card. originOf goes through its
 * cases in a fixed order and returns at the first that fits; showOrigin turns the result into a
 * tag, a note or a count of pieces. Both read the player's state at each call and keep nothing, so
 * a card has to be refreshed after a change.
 */
#include "game/store/heroes/HeroOrigin.h"

#include "game/activities/BuyHeroActivitiesDataManager.h"
#include "game/activities/HeroPrize.h"
#include "game/core/Settings.h"
#include "game/data/ActivityConstant.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/heroes/SkinHeroPieceDicManager.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqPayData.h"
#include "game/ui/shop/StoreFront.h"
#include "game/ui/text/LanguageManager.h"

using enum HeroOrigin;

static bool isInSummerSale(const SkinItemConfig& hero) {
    const auto isIt = [id = std::to_string(hero.id)](const DiamondItemData& row) {
        return row.isShow == DiamondItemData::heroSale && row.picId == id;
    };
    return std::ranges::any_of(KqPayData::list(), isIt);
}

bool canBeHad(const SkinItemConfig& hero) {
    const bool isForMoney = hero.buy == HeroSkinManager::HERO_SKIN_STA_FIRST_PAY ||
                            hero.buy == HeroSkinManager::onSale || isInSummerSale(hero);
    // Without a shop, a hero sold for money stays in the list only if the player already has it.
    return !isForMoney || DeviceHelper::hasShop() || profile().getIsUnlockSkinIdNeedLogic(hero.id);
}

HeroOrigin originOf(const SkinItemConfig& hero) {
    if (profile().getIsUnlockSkinId(hero.id)) return owned;
    if (hero.buy == HeroSkinManager::HERO_SKIN_STA_COIN) return coins;
    if (hero.buy == HeroSkinManager::HERO_SKIN_STA_DIAMOND) {
        const bool canEarn = Settings::shared().isOn("server") || StoreFront::hasDiamonds();
        // Diamonds already held count even when no more can be earned: at a price of 300, a player
        // with 300 sees the price, and one with 299 sees that the hero is closed.
        return canEarn || profile().DiamondNum() >= hero.skinPrice ? diamonds : closed;
    }
    const Pieces own = ownPieces(hero.id);
    // With 10 needed, 3 held gives pieces and 10 gives combine. With none held the later cases
    // decide, so even one piece goes before a gift or a sale.
    if (own.held > 0) return own.held < own.needed ? pieces : combine;
    if (hero.buy == HeroSkinManager::HERO_SKIN_STA_LOGIN) return gift;
    // The offers below are for money, so they are passed over where there is no shop.
    if (!DeviceHelper::hasShop()) return event;
    if (hero.buy == HeroSkinManager::HERO_SKIN_STA_FIRST_PAY && !profile().HasFirstCharge()) return firstPurchase;
    if (hero.buy == HeroSkinManager::onSale && BuyHeroActivitiesDataManager::Instance()->IsOpen()) return heroSale;
    return isInSummerSale(hero) ? summerSale : event;
}

/// While the hero can be won somewhere, the card has a button that leads there.
static void showPrize(HeroCard& card, const std::string& from) {
    if (!HeroPrize::of(card.hero().id).isOn) return card.showNote(from);
    card.showTag().say(PriceTag::special, from, "gift"_picture);
}

void showOrigin(HeroCard& card, HeroOrigin origin) {
    const SkinItemConfig& hero = card.hero();
    // Called for each origin, so that a card which was ready before loses that mark.
    card.showReady(origin == combine);
    switch (origin) {
        case firstPurchase: return card.showTag().say(PriceTag::special, text("firstpay_title"_tid), "gift"_picture);
        case heroSale:
        case summerSale: return card.showTag().say(PriceTag::special, text("hero_on_sale"_tid), "bags"_picture);
        case combine: return card.showTag().say(PriceTag::next, text("composite"_tid), "puzzle"_picture);
        case pieces: return card.showPieces(ownPieces(hero.id).held, ownPieces(hero.id).needed);
        case owned: return card.showTag().say(PriceTag::choice, text("button_select"_tid));
        case coins: return card.showTag().ask(ActivityConstant::PROP_COIN_ID, hero.skinPrice);
        case diamonds: return card.showTag().ask(ActivityConstant::PROP_DIAMOND_ID, hero.skinPrice);
        case closed: return card.showNote(text("not_open_now"_tid));
        case gift:
        case event: return showPrize(card, text(origin == gift ? "hero_from_gift"_tid : "hero_from_event"_tid));
    }
}
