/*
 * Draws one chest on the bar and decides what a tap on it does. The panel supplies the row through
 * SetData, and the chest keeps only that: whether it is achieved or received is asked of
 * NianShouDataManager at each drawing and each tap. After a claim the chest redraws itself and
 * passes its row to the panel, which shows the contents.
 */
#include "game/liveops/gifts/NianShouGlobalReward.h"

#include "engine/motion/Tween.h"
#include "game/core/Language.h"
#include "game/liveops/gifts/NianShouActivityPanel.h"
#include "game/ui/Asking.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<NianShouGlobalReward> registered{"NianShouGlobalReward"};

static NianShouDataManager& hunt() { return *NianShouDataManager::Instance(); }

Fields NianShouGlobalReward::fields() {
    using Me = NianShouGlobalReward;
    return Fields{child("noReceiveIcon", &Me::noReceiveIcon), child("haveReceiveIcon", &Me::haveReceivedIcon),
                  child("boxeffect", &Me::boxEffect), child("progressPoint", &Me::progressPoint),
                  child("progressNum", &Me::condition)};
}

void NianShouGlobalReward::SetData(const NianShouRewardDicItem& row) {
    rewardDicData = row;
    InitUI();
}

/// In Chinese, large numbers are counted in ten thousands; in other languages, in millions.
static int inLargeUnits(int number) {
    const int language = LanguageManager::Instance()->getLanguageType();
    const bool isChinese = language == eLanguageChineseSimplified || language == eLanguageChineseTraditional;
    // The division drops the rest: 2500000 becomes 250 in Chinese and 2 elsewhere, and a number
    // below one unit becomes 0. The unit text added in InitUI has to fit the same language.
    return number / (isChinese ? 10000 : 1000000);
}

void NianShouGlobalReward::InitUI() {
    const bool isReceived = hunt().isReceived(rewardDicData), isAchieved = hunt().isAchieved(rewardDicData);
    const bool isWaiting = isAchieved && !isReceived;
    haveReceivedIcon->setActive(isReceived);
    noReceiveIcon->object().setActive(!isReceived);
    boxEffect->setActive(isWaiting);
    TurnTween& shaking = *noReceiveIcon->object().get<TurnTween>();
    // Only a chest waiting to be claimed shakes. The others are set to the middle of the turn.
    isWaiting ? shaking.playForward() : shaking.jumpTo(0.5f);
    progressPoint->setPicture(isAchieved ? "arrivalPoint"_picture : "noArrivalPoint"_picture);
    condition->setText(std::to_string(inLargeUnits(rewardDicData.killNum)) + text("nianshou_measure_unit"_tid));
}

/// Claims the reward. If that is not possible now, only shows the contents.
void NianShouGlobalReward::open() {
    // The preview comes first because it needs neither the network nor an open claiming period.
    // Past this point the chest is achieved and not yet received.
    if (!hunt().isAchieved(rewardDicData) || hunt().isReceived(rewardDicData))
        return object().getInParents<NianShouActivityPanel>()->ShowGlobalReward(rewardDicData, object());
    if (!hasNetwork()) return;
    if (!hunt().isGetRewardActive()) return tellPlayer("get_not_open"_tid);
    run(take());
}

Routine NianShouGlobalReward::take() {
    const Asking asked(*noReceiveIcon);
    const auto paid = co_await hunt().claimReward(rewardDicData);
    // No answer and a refusal are told apart: an empty result means the first, a code other than 1
    // the second. Both leave the chest as drawn, so it can be tapped again.
    if (!paid) co_return tellNoAnswer();
    if (paid->code != 1) co_return tellPlayer("reward_not_exist"_tid);
    InitUI();
    object().getInParents<NianShouActivityPanel>()->ShowGetRewardEffect(rewardDicData);
}
