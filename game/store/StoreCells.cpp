/*
 * Fills the cells of the store and carries out what they offer: diamonds or a weekly card for a
 * video, and coins for diamonds. The video cells hand watchVideo a callback that pays the profile,
 * notes a daily or weekly claim and then calls showGain. It holds a Ref because the cell may be
 * gone by then; the player is paid all the same. CoinCell sells at once, after checking the pause,
 * the network, the balance and the till.
 */
#include "game/store/StoreCells.h"

#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/core/text/Fill.h"
#include "game/data/ActivityConstant.h"
#include "game/data/Till.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/WeekCards.h"
#include "game/store/FreeDiamonds.h"
#include "game/store/PurchaseTips.h"
#include "game/store/StorePanelManager.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/shop/FreeVideo.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<DiamondCell> diamondCell{"DiamondCell"};
static const Registered<WeekCardCell> weekCardCell{"WeekCardCell"};
static const Registered<CoinCell> coinCell{"CoinCell"};

void StoreCell::showGain(const Ref<StoreCell>& cell, int prop, int count) {
    EventDispatcher::shared().InvokeEvent(eEventRefreshHomeGlodAndDiamond);
    // The event above goes out even without a cell; only the display in the purse needs one.
    if (cell)
        cell->object().getInParents<StorePanelManager>()->purse().gain(prop, count, cell->object().at("goods/sell_bg"));
}

// Diamonds for a video

int DiamondCell::count() const { return isDaily_ ? profile().diamondVideoDaily : profile().diamondVideo; }

void DiamondCell::refresh() {
    const bool isThere = !isDaily_ || FreeDiamonds::CanShowDailyReward();
    object().at<Label>("sell_count").setNumber(count());
    object()
        .at<PriceTag>("reward_button")
        .say(isDaily_ ? PriceTag::next : PriceTag::now, text("buy_label_free"_tid), "film"_picture);
    object().at("reward_button").setActive(isThere);
    object().at("received").setActive(!isThere);
}

void DiamondCell::take() {
    // The amount is copied when the video starts, so the player gets what was offered then, even
    // if the profile's value changes meanwhile.
    watchVideo([cell = Ref<DiamondCell>(this), isDaily = isDaily_, count = count()] {
        if (isDaily && !FreeDiamonds::CanShowDailyReward()) return;  // the reward of another video came first
        profile().addDiamonds(count);
        // This must precede the refresh below, which asks CanShowDailyReward and would otherwise
        // offer the same reward again.
        if (isDaily) FreeDiamonds::takeDaily();
        showGain(cell, ActivityConstant::PROP_DIAMOND_ID, count);
        if (cell) cell->refresh();
    });
}

// A card each week

void WeekCardCell::show(const DiamondItemData& card, int place) {
    card_ = card;
    place_ = place;
    object().at<Sprite>("goods/sell_bg").setPicture("gem{1-6}"_pictures(card.picId));
    // Places count from 0, like the index from CheckWeeklyReward, so the first card is titled with
    // 1.
    object().at<Label>("goods/name").setText(filled(text("store_week"_tid), place + 1));
    object()
        .at<Label>("goods/description1")
        .setText(text(place ? "senior_weekly_card_desc"_tid : "common_weekly_card_desc"_tid));
    object().at<PriceTag>("Free_button").say(PriceTag::next, text("buy_label_free"_tid), "film"_picture);
    refresh();
    every(1, 1, &WeekCardCell::refresh);  // the next one comes while the store is open
}

/// After a card was taken, none has a button for a week, and all say why.
void WeekCardCell::refresh() {
    // The result is compared with this cell's place. If it is 2, places 0 and 1 are received, 2 is
    // free and later ones are locked. cardTaken is 100, above the places, so all count as
    // received; cardLocked is -1, below them, so all are locked.
    const int now = FreeDiamonds::CheckWeeklyReward();
    Object& received = object().at("Received_button");
    received.setActive(now > place_);
    received.at("text").setActive(now == FreeDiamonds::cardTaken);
    received.at("mark").setActive(now != FreeDiamonds::cardTaken);
    object().at("Free_button").setActive(now == place_);
    object().at("Lock_button").setActive(now < place_);
    object().at<Sprite>("goods/ground").setPicture(now == place_ ? "card_purple"_picture : "card_night"_picture);
}

void WeekCardCell::take() {
    watchVideo([cell = Ref<WeekCardCell>(this), card = card_, place = place_] {
        // The saved state may have changed during the video, so the card is paid only if it is
        // still the one due.
        if (FreeDiamonds::CheckWeeklyReward() != place) return;
        profile().addDiamonds(card.weekCardcount);
        // Saved before the cells refresh, since each of them reads this state again.
        FreeDiamonds::takeWeekly(place);
        WeekCards::refreshWeekCardDataById(true, card.id);
        showGain(cell, ActivityConstant::PROP_DIAMOND_ID, card.weekCardcount);
        if (!cell) return;
        // One claim changes what every card shows, so the siblings are refreshed now instead of at
        // their next tick.
        for (WeekCardCell* other : cell->object().parent()->allInChildren<WeekCardCell>()) other->refresh();
    });
}

// Coins for diamonds

void CoinCell::show(const GlodItemData& pack) {
    pack_ = pack;
    object().at<Sprite>("goods/sell_bg").setPicture("coin{1-6}"_pictures(pack.picId));
    object().at<Label>("sell_count").setNumber(pack.count);
    object().at<PriceTag>("Buy_button").ask(ActivityConstant::PROP_DIAMOND_ID, pack.consumeDiamond);
}

/// The pause keeps a trembling finger from buying twice.
void CoinCell::take() {
    constexpr double pause = 0.4;
    if (game().time() < soldAt_ + pause) return;
    if (!hasNetwork()) return;
    // The exact price is enough: with 100 diamonds a pack for 100 is sold, with 99 the player is
    // asked to buy more. The later deduction therefore cannot exceed the balance read here.
    if (pack_.consumeDiamond > profile().DiamondNum()) {
        saved().SetPurchaseNotEnough(true);
        return PurchaseTips::GoPurchaseDiamondTips();
    }
    if (!Till::canSell()) return;
    // Set only when a sale goes through, so a refused click starts no pause.
    soldAt_ = game().time();
    profile().costDiamonds(pack_.consumeDiamond);
    profile().addCoin(pack_.count);
    showGain(this, ActivityConstant::PROP_COIN_ID, pack_.count);
}
