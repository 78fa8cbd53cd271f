/*
 * Counts the beasts beaten in matches, tells which rewards are reached or claimed, and claims
 * them. The sync fills `activityData`, without which no beast counts. In a match `beginMatch` has
 * to come first; then `SetBigDragonStatus` sets a flag, and `countMonsters` uses it up with the
 * player's next monster. A claim starts in `claimReward` and ends in `take`, which adds to
 * `progress` so that `isReceived` knows of it at once.
 */
#include "game/activities/NianShouDataManager.h"

#include <algorithm>

#include "engine/widget/Label.h"
#include "game/core/EventDispatcher.h"
#include "game/core/SingletonMade.h"
#include "game/core/mode/ModeRules.h"
#include "game/core/text/Table.h"
#include "game/data/AtSync.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/props/PropVarDataManger.h"
#include "game/platform/KqTK.h"

template class Singleton<NianShouDataManager>;

static constexpr std::tuple columns{
    column(0, &NianShouRewardDicItem::id),      column(1, &NianShouRewardDicItem::rewardStr),
    column(2, &NianShouRewardDicItem::killNum), column(3, &NianShouRewardDicItem::index),
    column(4, &NianShouRewardDicItem::type),
};

const std::vector<NianShouRewardDicItem>& NianShouDataManager::GetRewardDatas() {
    // An empty list stands for a table not read yet, so the table is read at the first call, and
    // one without rows would be read again at each call.
    if (nianShouRewards.empty())
        nianShouRewards =
            Table("CSV/dragon_activity_reward", 1, Table::LastLine::counts).records<NianShouRewardDicItem>(columns);
    return nianShouRewards;
}

const std::vector<NianShouRewardDicItem>& NianShouDataManager::ofType(int type,
                                                                      std::vector<NianShouRewardDicItem>& known) {
    if (!known.empty()) return known;
    std::ranges::copy_if(GetRewardDatas(), std::back_inserter(known),
                         [type](const auto& reward) { return reward.type == type; });
    // Rewards with the same index keep their order from the table.
    std::ranges::stable_sort(known, {}, &NianShouRewardDicItem::index);
    return known;
}
const std::vector<NianShouRewardDicItem>& NianShouDataManager::GetGlobalRewardDatas() {
    return ofType(GLOBAL_REWARD_TYPE, nianShouGlobalRewards);
}
const std::vector<NianShouRewardDicItem>& NianShouDataManager::GetPersonRewardDatas() {
    return ofType(PERSON_REWARD_TYPE, nianShouPersonRewards);
}

std::string NianShouDataManager::GetRewardMessage(const NianShouRewardDicItem& reward) {
    std::string message = "奖项ID:" + std::to_string(reward.id) + "  奖励：";
    for (const PropVarDataItem& prop : PropVarDataManger::GetPropItemsFromPropStr(reward.rewardStr))
        message += prop.GetPropDicItem().propName + "*" + std::to_string(prop.propNum) + " ";
    return message;
}

bool NianShouDataManager::isReceived(const NianShouRewardDicItem& reward) const {
    // Whole ids are compared, since a search in the text would find 1 inside "12,30".
    const auto ids = split(progress.rewardIds, ',');
    return std::ranges::find(ids, std::to_string(reward.id)) != ids.end();
}

bool NianShouDataManager::isAchieved(const NianShouRewardDicItem& reward) const {
    return (reward.type == GLOBAL_REWARD_TYPE ? progress.globalProcess : progress.localProcess) >= reward.killNum;
}

Later<Answer<GetNianShouRewardData>> NianShouDataManager::claimReward(const NianShouRewardDicItem& reward) {
    struct Claim {
        int rewardId;
        WIRE(rewardId)
    };
    return claim<GetNianShouRewardData>(NetConfig::HttpTaskType_Get_Nian_Shou_Reward, Claim{reward.id},
                                        [](const GetNianShouRewardData& paid) { Instance()->take(paid); });
}

void NianShouDataManager::take(const GetNianShouRewardData& paid) {
    constexpr int isGranted = 1;
    // With any other code nothing is granted and `progress` stays as it is.
    if (paid.code != isGranted) return;
    const auto reward = std::ranges::find(GetRewardDatas(), paid.rewardId, &NianShouRewardDicItem::id);
    // Only the report needs the row; the reward is granted even when the table has no such id.
    if (reward != GetRewardDatas().end())
        KqTK::TKEventOfValue(reward->type == GLOBAL_REWARD_TYPE ? KqTK::TKE_NIAN_SHOU_GLOBAL_REWARD
                                                                : KqTK::TKE_NIAN_SHOU_PERSONAL_REWARD,
                             GetRewardMessage(*reward));
    Rewards::Instance()->grant(paid.changeValue, paid.finalValue);
    // A comma goes in only between ids: "" becomes "3", then "3,7".
    progress.rewardIds += (progress.rewardIds.empty() ? "" : ",") + std::to_string(paid.rewardId);
}

bool NianShouDataManager::canReporteKillNianShou() const {
    const EArenaType arena = profile().getArenaType();
    return ModeRules::now().hasChests && (arena == eLow || arena == eHeigh) && isActivityActive();
}

void NianShouDataManager::beginMatch() {
    // A flag or total left from the last match could credit a beast in the new one. `nianShouKill`
    // stays, as it holds beasts still to be reported.
    monsters_ = 0;
    bigDragonDead_ = false;
    RefreshKillNum();
}

void NianShouDataManager::countMonsters(int beaten) {
    constexpr int most = 20;
    const int before = std::exchange(monsters_, beaten);
    // The order of the tests matters: an unchanged total returns before the flag is cleared, so a
    // fallen beast waits for the player's next monster. Say the total is 3 when the beast falls:
    // another 3 changes nothing, 4 adds one beast and clears the flag, and 5 adds none. A jump
    // from 3 to 6 would add one beast too.
    if (beaten == before || !canReporteKillNianShou() || !std::exchange(bigDragonDead_, false) || beaten < before)
        return;
    nianShouKill = std::min(nianShouKill + 1, most);
    RefreshKillNum();
}

void NianShouDataManager::RefreshKillNum() {
    SetNianShouKillUI(canReporteKillNianShou());
    if (killNianShouUi) killNianShouUi->at<Label>("Label").setText("x" + std::to_string(nianShouKill));
}

void NianShouDataManager::SetNianShouKillUI(bool shown) {
    if (killNianShouUi) killNianShouUi->setActive(shown);
}

namespace {
/// If the server does not mention the hunt, there is none.
struct Hunt {
    std::optional<record::InParts<DragonActivity>> dragonActivity;
    WIRE(dragonActivity)
};

void takeHunt(const Hunt& reply) {
    auto& hunt = NianShouDataManager::Instance()->activityData;
    hunt.reset();
    if (reply.dragonActivity) hunt = reply.dragonActivity->value;
    // The events come last, so that their listeners find the new state.
    for (const auto event : {eEventNianShouBtn, eEventRefreshNianShouMark})
        EventDispatcher::shared().InvokeEvent(event);
}

const AtSync hunt{SyncStep::beast, takeHunt};
}  // namespace
