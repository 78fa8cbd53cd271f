/*
 * Helps a player who cannot pay for a draw. OpenBuyEggCoinPanel works out the price, keeps it for
 * later and shows either the buy button or the ways to get more. buy purchases the egg coins,
 * hides the panel and sends `bought`, so that the listener can go on with the draw. The other
 * buttons close the panel and lead to a store or to the festivals. isForEggCoins_, set on opening,
 * decides where they lead.
 */
#include "game/liveops/eggs/EggPurchase.h"

#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/tables/BoxLimitDicManager.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/liveops/eggs/EggDraw.h"
#include "game/platform/KqTK.h"
#include "game/ui/Asking.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/shop/StoreFront.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<EggPurchase> registered{"EggPurchase"};

using Id = ActivityConstant;

Fields EggPurchase::fields() {
    using Me = EggPurchase;
    return Fields{child("frame/price/needNum", &Me::need_),
                  child("frame/price/needNumSp", &Me::currency_),
                  child("frame/desc", &Me::desc_),
                  child("frame/light/coin", &Me::goods_),
                  child("frame/light/conNum", &Me::goodsCount_),
                  child("frame/ways/buyBtn", &Me::buyEggCoinBtn),
                  child("frame/ways/buyCoin", &Me::goBuyBtn),
                  child("frame/ways/goNextPanelBtn", &Me::goNextPanelBtn),
                  child("frame/ways/goNextPanelBtn/text", &Me::roadText_)};
}

void EggPurchase::OpenBuyEggCoinPanel(int needNum, bool buyType, const BoxLimitDicItem& terms) {
    isForEggCoins_ = buyType;
    click_need_to_niu_num = needNum;
    // With needNum 10 and 4 egg coins held, 6 are missing; at a diamondNum of 20 they cost 120.
    // The lower limit of 1 keeps the number and the price from falling to zero or below when
    // enough are held.
    needToBuyEggNums = std::max(needNum - eggCoins(), 1);
    price_ = buyType ? needToBuyEggNums * terms.diamondNum : terms.coinEggNum;
    const bool canPay = (buyType ? profile().DiamondNum() : profile().CoinNum()) >= price_;
    KqTK::TKEvent(buyType ? KqTK::TKE_1220_NIU_DIAMOND_NOTENOUGH : KqTK::TKE_1220_NIU_COIN_NOTENOUGH);

    object().show();
    goods_->setPicture(buyType ? "500"_picture : "401"_picture);
    currency_->setPicture(buyType ? "gem"_picture : "coin"_picture);
    need_->setNumber(price_);
    goodsCount_->setText(buyType && !canPay ? "x" + std::to_string(needToBuyEggNums) : "");
    desc_->setText(text(canPay    ? "egg_not_enough_to_buy"_tid
                        : buyType ? "dia_not_enough_to_buy_for_egg"_tid
                                  : "coin_not_enough_for_egg"_tid));
    buyEggCoinBtn->object().setActive(canPay);
    // Both ways out need more than a lack of money: a store that sells this currency, and an open
    // activity. If neither exists, both stay hidden.
    goBuyBtn->setActive(!canPay && StoreFront::sells(buyType ? UI_DiamondStore : UI_GlodCoinStore));
    goNextPanelBtn->setActive(!canPay && AllActivityVarSystem::Instance()->isAnyOpen());
    roadText_->setText(text(buyType ? "free_to_get_diamond"_tid : "activity_to_get_coin"_tid));
}

namespace {

struct Purchase {
    int shopId, num;
    WIRE(shopId, num)
};
constexpr int eggCoinShop = 1, isBought = 1;

// Handed to the claim as a free function, so booking the egg coins uses nothing of the panel.
// Diamonds are named as the price.
void takeEggCoins(const BuyShopData& answer) {
    if (answer.code == isBought)
        Rewards::Instance()->grant(answer.changeValue, answer.finalValue, Rewards::addChanges, Id::PROP_DIAMOND_ID);
}

}  // namespace

Routine EggPurchase::buy() {
    if (!hasNetwork()) co_return;
    const Asking asked(*buyEggCoinBtn);
    // The number is copied into the request before the wait, so opening the panel anew meanwhile
    // cannot change what was ordered.
    const Purchase wanted{eggCoinShop, needToBuyEggNums};
    const auto answer = co_await claim<BuyShopData>(NetConfig::HttpTaskType_Buy_Shop, wanted, takeEggCoins,
                                                    ClaimKind::purchase(price_));
    // On a failure the panel stays open with its amounts, and the player can try again.
    if (!answer || answer->code != isBought) co_return tellNoAnswer();
    object().hide();
    // Sends the number from the opening call, not the number bought: after buying 6 towards 10 it
    // sends 10.
    bought(click_need_to_niu_num);
}

// Ways to get what is missing

/// Opens the store, which leads back to the egg machine when it is closed.
void EggPurchase::toStore() {
    KqTK::TKEvent(isForEggCoins_ ? KqTK::TKE_1220_NIU_BUY_DIAMOND : KqTK::TKE_1220_NIU_TO_COIN);
    // Read before the panel closes, so opening the store below needs none of its members.
    const UIType store = isForEggCoins_ ? UI_DiamondStore : UI_GlodCoinStore;
    UIManager::close(*this);
    StoreFront::open(store, UI_ActivityEggPanel);
}

void EggPurchase::toFestivals() {
    // Missing coins take the longer way, which fetches the scores first; missing diamonds lead to
    // the festivals at once.
    if (!isForEggCoins_) {
        run(OpenWeekendPanelPanel());
        return;
    }
    KqTK::TKEvent(KqTK::TKE_1220_NIU_TO_ACTIVITY);
    openFestivals();
}

Routine EggPurchase::OpenWeekendPanelPanel() {
    if (!hasNetwork()) co_return;
    const auto scores = co_await AllActivityVarSystem::refreshScores();
    // Without fresh scores the festivals are not opened, and this panel stays.
    if (!scores) co_return tellNoAnswer();
    openFestivals();
}

void EggPurchase::openFestivals() {
    UIManager::close(*this);
    UIManager::CreateUI(UI_DoubleDenierPanel);
}
