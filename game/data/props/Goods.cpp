/*
 * Hands out what a purchase contains, in a fixed order: the till books it, then come a hero from
 * the hero sale, the week cards, the product's own action and the first-purchase reward. The
 * refresh event goes out last, so listeners find everything already granted. The product actions
 * sit in one map that static `Goods` objects fill.
 */
#include "game/data/props/Goods.h"

#include "engine/base/Parse.h"
#include "game/core/EventDispatcher.h"
#include "game/data/Till.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/live/WeekCards.h"
#include "game/net/online/LobbyTerms.h"
#include "game/platform/GamePurchaseManager.h"
#include "game/platform/KqTK.h"
#include "game/platform/StoreDataManager.h"

namespace {
/// Filled by static objects before `main`.
std::map<std::string_view, Goods::Give>& others() {
    // Being local to the function, the map exists as soon as the first `Goods` constructor asks
    // for it, whichever source file is initialised first. Its keys are views, so product ids must
    // outlive it, as literals do.
    static std::map<std::string_view, Goods::Give> all;
    return all;
}

void giveHero(int hero) {
    profile().setUnlockSkinId(hero, true);
    HeroSkinManager::Instance()->SetHeroSkinNew(hero);
}

/// Some small products do not count as the first purchase.
bool giveFirstPurchase(const std::string& product) {
    // As long as the profile cannot tell whether there was a first charge, this purchase counts as
    // the first.
    const bool isUsed = profile().isFirstChargeKnown() && profile().HasFirstCharge();
    if (isUsed || product == "yiyuan_activity" || product == "gold_skins_trial_card") return false;
    profile().setHasFirstCharge(true);
    giveHero(LobbyTerms::now().m_nFirstChargeRewardSkinId);
    if (product == "diamonds_60") KqTK::TKEvent(KqTK::TKE_CLICK_6_BUY_FIRSE);
    KqTK::TKEventOfValue(KqTK::TKE_FIRST_BUY_PRICE, product);
    return true;
}
}  // namespace

// A second declaration for the same product replaces the first.
Goods::Goods(std::string_view productId, Give give) { others()[productId] = give; }

void Goods::deliver(Purchase& purchase) {
    const auto row = StoreDataManager::Instance()->product(purchase.productId);
    purchase.came = Till::Instance()->take(purchase);
    // In a hero-sale row `picId` holds the hero's number; if it does not parse, no hero is given.
    if (int hero = 0; row && row->isShow == DiamondItemData::heroSale && parse(row->picId, hero)) giveHero(hero);
    WeekCards::refreshWeekCardDataById(true, purchase.productId);
    if (const auto other = others().find(purchase.productId); other != others().end()) other->second();
    purchase.isFirst = giveFirstPurchase(purchase.productId);
    EventDispatcher::shared().InvokeEvent(eEventRefreshHomeGlodAndDiamond);
}
