#pragma once
#include "game/activities/NianShouData.h"
#include "game/core/Singleton.h"
#include "game/data/ClaimReplies.h"
#include "game/net/Ask.h"

/// When the New-Year beast is hunted, and when its rewards are paid.
struct DragonActivity {
    int activityIsActive = 0;  ///< 1: kills count
    int rewardIsActive = 0;    ///< 1: rewards can be claimed
    std::string startDate, endDate, rewardStartDate, rewardEndDate;
    WIRE(activityIsActive, rewardIsActive, startDate, endDate, rewardStartDate, rewardEndDate)
};

/// What so many fallen beasts bring: to each hunter when all have felled them together, or to whoever felled them
/// alone.
struct NianShouRewardDicItem {
    int id = 0;
    std::string rewardStr;  ///< props, "401:100,500:2"
    int killNum = 0, index = 0, type = 0;
};

/// The hunt for the New-Year beast. It lives in the open rooms of the first two arenas. The server counts monsters, not
/// beasts: so once a beast has fallen, the next monster that the player is credited with was it.
class NianShouDataManager : public Singleton<NianShouDataManager> {
public:
    std::optional<DragonActivity> activityData;  ///< of the last sync; none when there is no hunt
    Ref<Object> killNianShouUi;                  ///< counts the beasts of a match on the screen
    int nianShouKill = 0;                        ///< those that the server was not told of yet, 20 at most

    NianShouData progress;  ///< as the server told it last; the panel shows that

    bool isActivityActive() const { return activityData && activityData->activityIsActive == 1; }
    bool isGetRewardActive() const { return activityData && activityData->rewardIsActive == 1; }
    /// Neither can be hunted nor paid for any more.
    bool isAbsoluteEnd() const { return !isActivityActive() && !isGetRewardActive(); }

    // What there is to win, in the order in which it shows
    static constexpr int GLOBAL_REWARD_TYPE = 1, PERSON_REWARD_TYPE = 2;
    const std::vector<NianShouRewardDicItem>& GetRewardDatas();
    const std::vector<NianShouRewardDicItem>& GetGlobalRewardDatas();
    const std::vector<NianShouRewardDicItem>& GetPersonRewardDatas();
    /// How reports call a reward.
    static std::string GetRewardMessage(const NianShouRewardDicItem& reward);
    /// The player has it already.
    bool isReceived(const NianShouRewardDicItem& reward) const;
    /// So many beasts have fallen.
    bool isAchieved(const NianShouRewardDicItem& reward) const;
    Later<Answer<GetNianShouRewardData>> claimReward(const NianShouRewardDicItem& reward);

    /// Beasts count in the match that is played, or was played last.
    bool canReporteKillNianShou() const;

    /// An online match begins.
    void beginMatch();
    /// A beast has fallen, to whomever.
    void SetBigDragonStatus(bool isDead) { bigDragonDead_ = isDead; }
    /// What the ranking says of the player.
    void countMonsters(int beaten);

    void RefreshKillNum();
    void SetNianShouKillUI(bool shown);

private:
    void take(const GetNianShouRewardData& paid);
    const std::vector<NianShouRewardDicItem>& ofType(int type, std::vector<NianShouRewardDicItem>& known);

    std::vector<NianShouRewardDicItem> nianShouRewards, nianShouGlobalRewards, nianShouPersonRewards;
    bool bigDragonDead_ = false;
    int monsters_ = 0;  // that the player has beaten in this match
};
