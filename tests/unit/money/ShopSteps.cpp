/*
 * Plays a customer of the store who opens and leaves it, takes goods, ends videos and buys heroes.
 * What may change the purse at once runs inside let(), which reads the balances before and after,
 * checks the difference against the changes allowed for that act and passes it to player.note().
 * The constants at the end make the functions available as steps.
 */
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/skills/LoadSkill.h"
#include "game/platform/StoreDataManager.h"
#include "game/store/StoreCells.h"
#include "game/store/StorePanelManager.h"
#include "tests/unit/money/Fortune.h"

namespace {

struct Change {
    int coins = 0, diamonds = 0;
    // Both amounts must match, so the coins of one pack at the price of another don't pass.
    bool operator==(const Change&) const = default;
};

/// Runs something that may change the purse itself, but only in one of the allowed ways.
template <class Act>
void let(Fortune& player, const std::vector<Change>& allowed, Act act) {
    const Change before{profile().CoinNum(), profile().DiamondNum()};
    act();
    const Change change{profile().CoinNum() - before.coins, profile().DiamondNum() - before.diamonds};
    // No change at all is fine too. With a pack of 500 coins for 50 diamonds, {500, -50} passes,
    // while {500, 0} fails unless it is listed.
    EXPECT_TRUE(change == Change{} || std::ranges::find(allowed, change) != allowed.end())
        << change.coins << " coins, " << change.diamonds << " diamonds";
    player.note(change.coins, change.diamonds);
}

// Anything that a player can do in the store, however fast

void visitStore(Fortune& player) {
    player.game->part<ScriptedPhone>().readyAds = {AdUnit::rewardedVideo};
    const UIType page = player.bank.random(0, 1) == 0 ? UI_DiamondStore : UI_GlodCoinStore;
    StorePanelManager* store = StorePanelManager::opened();
    if (!store) return void(StoreFront::open(page, UI_Null));
    const int wish = player.bank.random(0, 9);
    if (wish == 0) return store->OnStoreExit();
    if (wish == 1) return store->SetStoreType(page);
    if (wish == 2) return store->DelayOpenActivityCard();
    const auto cells = store->object().allInChildren<StoreCell>();
    if (cells.empty()) return;
    std::vector<Change> packs;
    for (const GlodItemData& pack : StoreDataManager::Instance()->getGlodDataList())
        packs.push_back({pack.count, -pack.consumeDiamond});
    StoreCell& cell = *player.bank.any(cells);
    let(player, packs, [&] {
        // Both takes fall under one check, so the sum of two purchases passes only if it happens
        // to equal a single pack.
        cell.take();
        cell.take();
    });
}

/// Ends a video that was asked for. The phone may report that late, twice, or without a reward.
void endVideo(Fortune& player) {
    const ScriptedPhone& phone = player.game->part<ScriptedPhone>();
    let(player, {{0, 50}, {0, 100}, {0, 120}, {0, 300}}, [&] {
        if (player.bank.random(0, 3) > 0) phone.tell({AdUnit::rewardedVideo, AdEvent::rewarded});
        phone.tell({AdUnit::rewardedVideo, AdEvent::closed});
        phone.tell({AdUnit::rewardedVideo, AdEvent::closed});
    });
}

// Tries the first hero that is locked and affordable, then returns, so a step buys one at most. A
// hero for 300 coins allows just {-300, 0}.
void buyHero(Fortune& player) {
    for (const SkinItemConfig& hero : LoadSkill::getSkinConfigList()) {
        const bool isForCoins = hero.buy == HeroSkinManager::HERO_SKIN_STA_COIN;
        const int purse = isForCoins ? profile().CoinNum() : profile().DiamondNum();
        if (!isForCoins && hero.buy != HeroSkinManager::HERO_SKIN_STA_DIAMOND) continue;
        if (profile().getIsUnlockSkinId(hero.id) || purse < hero.skinPrice) continue;
        const Change price{isForCoins ? -hero.skinPrice : 0, isForCoins ? 0 : -hero.skinPrice};
        return let(player, {price}, [&] { HeroSkinManager::Instance()->buyHero(hero); });
    }
}

const Fortune::Step visitsStore{"is in the store", 8, visitStore};
const Fortune::Step endsVideo{"sees a video's end", 4, endVideo};
const Fortune::Step buysHero{"buys a hero", 1, buyHero};

}  // namespace
