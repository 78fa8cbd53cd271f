/*
 * Shows one gift of the login stairs and lets the player claim it. SetRewardData has to come
 * first, because the other methods read the day, the type and the hero's number that it stores.
 * The panel then gets a state from stateAfter and hands it to SetReceiveSate, which updates the
 * card, the step and the button to the egg machine. A claim goes out through SevenLogin, and after
 * a success the panel updates all its gifts before the prize goes to the purse.
 */
#include "game/liveops/gifts/SevenLoginRewardItem.h"

#include "game/activities/BoxEggActivityVarSystem.h"
#include "game/core/debug/Debugger.h"
#include "game/data/ActivityConstant.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/liveops/gifts/UISevenLoginPanel.h"
#include "game/platform/KqTK.h"
#include "game/ui/Asking.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TipsManager.h"

static const Registered<SevenLoginRewardItem> registered{"SevenLoginRewardItem"};

Fields SevenLoginRewardItem::fields() {
    return Fields{child(".", &SevenLoginRewardItem::card_), field("step", &SevenLoginRewardItem::step_),
                  child("button_disable/number", &SevenLoginRewardItem::number_),
                  child("button_turn", &SevenLoginRewardItem::button_turn)};
}

/// An empty or unreadable text counts as 0.
static int numberOf(std::string_view text) {
    int number = 0;
    return parse(text, number) ? number : 0;
}

void SevenLoginRewardItem::SetRewardData(const GetSevenActivityRewardReturn& row) {
    row_ = row;
    day_ = numberOf(row.day);
    heroId_ = numberOf(row.skinId);
    number_->setNumber(day_);
    if (row.type == "1") return card_->show(GiftCard::coins, numberOf(row.coinNum));
    if (row.type == "2") return card_->show(GiftCard::diamonds, numberOf(row.diamondNum));
    if (row.type == "4") return card_->show(GiftCard::eggCoins, numberOf(row.gameCoinNum));
    // Reached for every type other than 1, 2 and 4, not just for type 3.
    card_->showHero(heroId_);
}

/// A hero that the player already has counts as claimed.
GiftCard::State SevenLoginRewardItem::stateAfter(int days) const {
    // Comes before the check of the day, so a hero who is already owned shows as taken even on a
    // day that has not been reached.
    if (row_.type == "3" && profile().getIsUnlockSkinId(heroId_)) return GiftCard::taken;
    // After 3 days, the gift of day 3 gets past this line and that of day 4 is locked.
    if (days < day_) return GiftCard::locked;
    return SevenLogin::Instance()->isTaken(day_) ? GiftCard::taken : GiftCard::ready;
}

void SevenLoginRewardItem::SetReceiveSate(GiftCard::State state, bool isNext) {
    // The state is the index into this array, so the pictures have to follow the order of the
    // values of GiftCard::State.
    constexpr std::array steps{"step_stone"_picture, "step_gold"_picture, "step_leaf"_picture};
    const bool hasEggs = BoxEggActivityVarSystem::Instance()->isOpen();
    const bool leadsToEggs = state == GiftCard::taken && row_.type == "4" && hasEggs;
    card_->setState(state, isNext);
    step_->setPicture(steps.at(state));
    button_turn->setActive(leadsToEggs);
    if (leadsToEggs) object().at("button_complete").hide();
}

static void tellRefusal(const ReplyHead& answer) {
    if (!answer.isAnswered()) return tellNoAnswer();
    AccountSync::Instance()->syncUserData();  // the player may have taken it on another device
    Debugger::LogError(answer.message);
    TipsManager::Instance()->showTipOnce(text("get_reward_failed"_tid) + " code:" + std::to_string(answer.code));
}

Routine SevenLoginRewardItem::take() {
    // Lives until the routine ends, so it covers the wait for the answer and the early return as
    // well.
    const Asking asked(card_->button());
    const auto gift = co_await SevenLogin::take(row_.day);
    if (!gift) co_return tellRefusal(gift);
    UISevenLoginPanel& panel = *object().getInParents<UISevenLoginPanel>();
    // Egg coins need no more than this update, as none of the three cases below applies to them.
    panel.SetItemsState();
    const int came = SevenLogin::Instance()->brought();
    if (gift->type == GiftCard::coins) panel.purse().gain(ActivityConstant::PROP_COIN_ID, came, card_->prize());
    if (gift->type == GiftCard::diamonds) panel.purse().gain(ActivityConstant::PROP_DIAMOND_ID, came, card_->prize());
    if (gift->type == GiftCard::hero) panel.welcome(heroId_);
}

void SevenLoginRewardItem::TurnToEggActivity() {
    UIManager::close(*this);
    UIManager::CreateUI(UI_ActivityEggPanel);
    KqTK::TKEvent(KqTK::TKE_1220_LOGIN_NIU_CLICK);
}
