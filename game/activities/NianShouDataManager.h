#pragma once
#include "game/activities/NianShouData.h"
#include "game/core/Singleton.h"
#include "game/data/ClaimReplies.h"
#include "game/net/Ask.h"

/// When the New-Year beast can be hunted, and when rewards can be claimed.
struct DragonActivity {
    int activityIsActive = 0;  ///< 1: kills count
    int rewardIsActive = 0;    ///< 1: rewards can be claimed
    std::string startDate, endDate, rewardStartDate, rewardEndDate;
    WIRE(activityIsActive, rewardIsActive, startDate, endDate, rewardStartDate, rewardEndDate)
};

/// A reward for a number of beaten beasts: either for everybody, counting the beasts that all players have beaten
/// together, or for one player, counting only their own.
struct NianShouRewardDicItem {
    int id = 0;
    std::string rewardStr;  ///< props and numbers, as in "401:100,500:2"
    int killNum = 0, index = 0, type = 0;
};

/// The hunt for the New-Year beast, which lives in the open rooms of the first two arenas. The server counts all
/// monsters together. So after a beast has fallen, the next monster that is added to the player's count is taken for
/// the beast.
class NianShouDataManager : public Singleton<NianShouDataManager> {
public:
    std::optional<DragonActivity> activityData;  ///< from the last sync; empty when there is no hunt
    Ref<Object> killNianShouUi;                  ///< shows the number of beasts beaten in a match
    int nianShouKill = 0;                        ///< beasts not reported to the server yet, 20 at most

    NianShouData progress;  ///< the server's latest numbers, for the panel

    bool isActivityActive() const { return activityData && activityData->activityIsActive == 1; }
    bool isGetRewardActive() const { return activityData && activityData->rewardIsActive == 1; }

    // The rewards, in the order in which the panel shows them
    static constexpr int GLOBAL_REWARD_TYPE = 1, PERSON_REWARD_TYPE = 2;
    const std::vector<NianShouRewardDicItem>& GetRewardDatas();
    const std::vector<NianShouRewardDicItem>& GetGlobalRewardDatas();
    const std::vector<NianShouRewardDicItem>& GetPersonRewardDatas();
    /// The name of a reward in reports.
    static std::string GetRewardMessage(const NianShouRewardDicItem& reward);
    /// True when the player has claimed it already.
    bool isReceived(const NianShouRewardDicItem& reward) const;
    /// True when enough beasts have been beaten.
    bool isAchieved(const NianShouRewardDicItem& reward) const;
    Later<Answer<GetNianShouRewardData>> claimReward(const NianShouRewardDicItem& reward);

    /// True when beasts count in the current match, or in the last one.
    bool canReporteKillNianShou() const;

    /// Called when an online match begins.
    void beginMatch();
    /// A beast has fallen, whoever beat it.
    void SetBigDragonStatus(bool isDead) { bigDragonDead_ = isDead; }
    /// Takes the player's number of beaten monsters from the ranking.
    void countMonsters(int beaten);

    void RefreshKillNum();
    void SetNianShouKillUI(bool shown);

    // Kept for others: the game itself calls none of these
    /// True when neither hunting nor claiming is possible any more.
    bool isAbsoluteEnd() const { return !isActivityActive() && !isGetRewardActive(); }

private:
    void take(const GetNianShouRewardData& paid);
    const std::vector<NianShouRewardDicItem>& ofType(int type, std::vector<NianShouRewardDicItem>& known);

    std::vector<NianShouRewardDicItem> nianShouRewards, nianShouGlobalRewards, nianShouPersonRewards;
    bool bigDragonDead_ = false;
    int monsters_ = 0;  // beaten by the player in this match
};
