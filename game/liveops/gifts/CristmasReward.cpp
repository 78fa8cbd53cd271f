/*
 * Fills the card of one login-total reward, works out its state and claims it. SetRewardData keeps
 * the reward's row, whose total is the key for both state() and take(), so it has to be called
 * before them. After a successful claim the card only hands over: the ChristmasPanel above it
 * refreshes the totals and shows the gift.
 */
#include "game/liveops/gifts/CristmasReward.h"

#include "game/core/text/Fill.h"
#include "game/liveops/gifts/ChristmasPanel.h"
#include "game/ui/Asking.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<CristmasReward> registered{"CristmasReward"};

Fields CristmasReward::fields() {
    return Fields{child(".", &CristmasReward::card_), child("frame/ground", &CristmasReward::ground_),
                  child("label_day", &CristmasReward::label_day), child("name", &CristmasReward::name_)};
}

void CristmasReward::SetRewardData(const ChristmasTotleAwardConfig& reward) {
    mData = reward;
    const bool isHero = reward.type == GiftCard::hero;
    ground_->setPicture(isHero ? "card_purple"_picture : "panel"_picture);
    label_day->setTint(isHero ? Colour() : Colour::hex(0x9a7440));
    name_->setTint(isHero ? Colour() : Colour::hex(0x7a5a2e));
    for (const Ref<Label>& label : {label_day, name_}) label->setOutline(isHero ? 1.5f : 0);
    label_day->setText(filled(text("nyear_login_addupcount_desc"_tid), reward.total));
    // Kinds other than heroes and diamonds are drawn as coins, egg coins included.
    if (isHero)
        card_->showHero(reward.heroId);
    else
        card_->show(reward.type == GiftCard::diamonds ? GiftCard::diamonds : GiftCard::coins, reward.num);
}

GiftCard::State CristmasReward::state() const {
    const ChristmasLogin& login = *ChristmasLogin::Instance();
    // An entry from the server outweighs the local count: if it says neither Geted nor CanGet, the
    // card stays locked even when loginCount has reached the total. Without an entry, a total of 5
    // is ready from loginCount 5 on, and locked at 4 or without a player.
    const auto* log = login.GetTotalLoginLog(mData.total);
    if (log && log->clientGetState == ChristmasLogin::Geted) return GiftCard::taken;
    const bool isReached = login.player() && login.player()->loginCount >= mData.total;
    return (log ? log->clientGetState == ChristmasLogin::CanGet : isReached) ? GiftCard::ready : GiftCard::locked;
}

/// While the reward can be claimed, the button replaces its name.
void CristmasReward::show(GiftCard::State state, bool isNext) {
    card_->setState(state, isNext);
    name_->object().setActive(state != GiftCard::ready);
}

Routine CristmasReward::take() {
    const Asking asked(card_->button());
    const auto gift = co_await ChristmasLogin::claimTotal(mData.total);
    ChristmasPanel& panel = *object().getInParents<ChristmasPanel>();
    if (!gift) co_return panel.explain(gift);
    panel.showTotals();
    panel.celebrate(*gift, card_->prize());
}
