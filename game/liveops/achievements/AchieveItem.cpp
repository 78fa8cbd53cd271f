/*
 * Shows one goal and claims its reward from the server. RefreshItem copies the server's state and
 * the matching table row, and RefreshAchieveData draws from these two copies. claimReward later
 * changes only the copied status and draws again. The reward is booked apart from that by
 * takeReward, a free function handed to the claim, which uses nothing of the item.
 */
#include "game/liveops/achievements/AchieveItem.h"

#include "game/data/ClaimReplies.h"
#include "game/data/Rewards.h"
#include "game/ui/Asking.h"
#include "game/ui/NoAnswer.h"

static const Registered<AchieveItem> registered{"AchieveItem"};

using Id = ActivityConstant;

Fields AchieveItem::fields() {
    using Me = AchieveItem;
    return Fields{child("RewardItems", &Me::rewardItem),
                  child("AchieveLabel/achieveLabel", &Me::achieveDesc),
                  child("AchieveLabel/achieveDesc", &Me::achieveDesc2),
                  child("AchieveLabel/finishedLabel", &Me::finishedLabel),
                  child("GetRewardButton", &Me::getRewardBtn),
                  child("Progress", &Me::achieveProgress),
                  child("finishedSprite", &Me::finishedSprite)};
}

/// If the reward has several parts, only the first is shown.
void AchieveItem::RefreshItem(const DoubleEggAchievementVarDataItem& state) {
    const auto* row = AchievementDicDataManger::Instance()->getPropDicItemOfKey(state.achievementId);
    // An id that the table lacks changes nothing: the item goes on showing its former goal.
    if (!row) return;
    achieveVarItem = state;
    achieveDicItem = *row;
    // If the reward text yields no props, the picture and number from before stay.
    if (const auto rewards = PropVarDataManger::GetPropItemsFromPropStr(row->rewardStr); !rewards.empty())
        rewardItem->SetPropGirdItem(rewards.front());
    RefreshAchieveData();
}

void AchieveItem::RefreshAchieveData() {
    const int status = achieveVarItem.achievementStatus;
    achieveDesc->setText(achieveDicItem.achievementName);
    achieveDesc2->setText(achieveDicItem.achievementDesc);
    finishedLabel->setText(achieveDicItem.achievementDesc);
    // Progress comes as text and the goal as a number: "3" and 10 give "3/10".
    achieveProgress->setText(achieveVarItem.achievementProgress + "/" + std::to_string(achieveDicItem.requireNum));
    // The range test relies on the order of the constants, with "not arrived" lowest and "got"
    // highest. For a status outside it the texts are already new, but which parts are visible
    // stays unchanged.
    if (status < Id::ACHIEVEMENT_IS_NOT_ARRIVED || status > Id::ACHIEVEMENT_IS_GOT) return;
    const bool isTaken = status == Id::ACHIEVEMENT_IS_GOT;
    achieveProgress->object().setActive(status == Id::ACHIEVEMENT_IS_NOT_ARRIVED);
    getRewardBtn->object().setActive(status == Id::ACHIEVEMENT_IS_ARRIVED_NO_GET);
    finishedSprite->setActive(isTaken);
    finishedLabel->object().setActive(isTaken);
    // Once the reward is taken, finishedLabel replaces both labels. It carries the same
    // description, so the goal stays readable.
    for (const Ref<Label>& goal : {achieveDesc, achieveDesc2}) goal->object().setActive(!isTaken);
}

namespace {
struct Claim {
    int user, id, activityId;
    WIRE(user, id, activityId)
};
constexpr int claimed = 1;

void takeReward(const GetAchievementData& answer) {
    // A refused claim also arrives here as an answer, so the code decides whether anything is
    // granted.
    if (answer.code == claimed)
        Rewards::Instance()->grant(answer.changeValue, answer.finalValue, Rewards::addChanges | Rewards::markHeroes);
}
}  // namespace

Routine AchieveItem::claimReward() {
    if (!hasNetwork()) co_return;
    // Lives until the routine ends, so it spans the wait below and every early return after it.
    const Asking asked(*getRewardBtn);
    const Claim request{Player::shared().id, achieveVarItem.achievementId, Id::shared().CurChooseActivityId};
    const auto answer =
        co_await claim<GetAchievementData>(NetConfig::HttpTaskType_Achievement_Prop, request, takeReward);
    // Tells a missing answer from a refusal, which gets its own message below. That second test
    // checks the answer before it reads the code.
    if (!answer.isAnswered()) co_return tellNoAnswer();
    if (!answer || answer->code != claimed) co_return tellPlayer("achievement_not_claimed"_tid);
    tellPlayer("achievement_claimed"_tid);
    // Set by hand, so the item takes its finished look without asking the server for the list
    // again.
    achieveVarItem.achievementStatus = Id::ACHIEVEMENT_IS_GOT;
    RefreshAchieveData();
}
