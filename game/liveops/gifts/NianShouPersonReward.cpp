/*
 * Draws one of the player's own rewards and claims it. SetData fills in what is fixed for a row,
 * and InitUi what depends on the claim, so take() needs only InitUi afterwards. The status comes
 * from NianShouDataManager at each drawing and isn't kept here.
 */
#include "game/liveops/gifts/NianShouPersonReward.h"

#include "game/core/sound/AudioManager.h"
#include "game/data/ActivityConstant.h"
#include "game/data/props/PropVarDataManger.h"
#include "game/ui/Asking.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<NianShouPersonReward> registered{"NianShouPersonReward"};

static NianShouDataManager& hunt() { return *NianShouDataManager::Instance(); }

Fields NianShouPersonReward::fields() {
    using Me = NianShouPersonReward;
    return Fields{child(".", &Me::outsideBg),
                  child("bg1", &Me::insideBg),
                  child("Sprite", &Me::rewardSprite),
                  child("piece", &Me::piece),
                  child("condition/kill", &Me::killLabel),
                  child("condition/killNum", &Me::killNumLabel),
                  child("mask", &Me::mask),
                  child("description", &Me::description),
                  child("receiveBtn", &Me::achieveBtn),
                  child("numLabel", &Me::numLabel)};
}

void NianShouPersonReward::SetData(const NianShouRewardDicItem& row) {
    rewardDicData = row;
    killNumLabel->setNumber(row.killNum);
    const auto props = PropVarDataManger::GetPropItemsFromPropStr(row.rewardStr);
    // The cell has room for one prop, so only the first of the row is drawn. An empty list gives a
    // default item, since front() on an empty list would be undefined.
    const PropVarDataItem reward = props.empty() ? PropVarDataItem() : props.front();
    const PropDicItem prop = reward.GetPropDicItem();
    rewardSprite->setPicture("{prop_config.propSprite}"_pictures(prop.propSprite));
    piece->setActive(prop.propType == ActivityConstant::SKIN_PROP_SP_TYPE);
    numLabel->setText("x" + std::to_string(reward.propNum));
    InitUi();
}

void NianShouPersonReward::InitUi() {
    const bool isReceived = hunt().isReceived(rewardDicData), isAchieved = hunt().isAchieved(rewardDicData);
    // There are three cases. A waiting reward shows the button; a received one and one not yet
    // reached show the mask with a description instead. The colours follow isReceived alone, so a
    // waiting reward looks like one not yet reached, apart from the button and the mask.
    const bool isWaiting = isAchieved && !isReceived;
    achieveBtn->object().setActive(isWaiting);
    description->object().setActive(!isWaiting);
    mask->setActive(!isWaiting);
    // This is also set while the reward is waiting, but the description is hidden then.
    description->setText(text(isReceived ? "card_reward_collected"_tid : "not_reach_target"_tid));
    description->setTint(isReceived ? Colour::hex(0x4c1616) : Colour::hex(0xffcb74));
    for (const auto& label : {killLabel, killNumLabel})
        label->setTint(isReceived ? Colour::hex(0xbb3636) : Colour::hex(0xffcb74));
    numLabel->setTint(isReceived ? Colour::hex(0xa6532f) : Colour::hex(0x672000));
    outsideBg->setPicture(isReceived ? "card_yellow"_picture : "card_crimson"_picture);
    insideBg->setTint(isReceived ? Colour::hex(0xffd287) : Colour::hex(0xefc5b5));
}

// Whether the reward is achieved and unclaimed isn't tested here. InitUi keeps to that rule by
// showing achieveBtn only in this case, so a change there affects what can be claimed.
void NianShouPersonReward::claim() {
    if (!hasNetwork()) return;
    if (!hunt().isGetRewardActive()) return tellPlayer("reward_not_exist"_tid);
    run(take());
}

Routine NianShouPersonReward::take() {
    // It lives until the routine ends, so it covers the wait for the answer and each of the early
    // returns.
    const Asking asked(*achieveBtn);
    const auto paid = co_await hunt().claimReward(rewardDicData);
    if (!paid) co_return tellNoAnswer();
    if (paid->code != 1) co_return tellPlayer("reward_not_exist"_tid);
    AudioManager::Instance()->playJingle("burst_gift"_sound);
    tellPlayer("get_email_reward_success"_tid);
    // This must come after the claim, since it asks the manager again. On success the button gives
    // way to the mask and the text for a collected reward.
    InitUi();
}
