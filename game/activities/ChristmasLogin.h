#pragma once
#include "engine/object/Signal.h"
#include "game/core/Singleton.h"
#include "game/net/Ask.h"

/// The server's data about the Christmas login activity: the player's progress, and the rewards with their state.
struct ChristmasActivityData {
    struct SaleActiveUser {
        int userId = 0;
        int loginCount = 0;  ///< days on which the player has logged in
        int diffDays = 0;    ///< the number of today, from 1
        std::int64_t lastLoginTime = 0, created = 0;
        std::string clientVersion, areaLocation;
        int protocolVersion = 0;
        WIRE(userId, loginCount, diffDays, lastLoginTime, created, clientVersion, areaLocation, protocolVersion)
    };
    struct SaleActiveResource {
        int channelId = 0, saleType = 0;
        std::string icon;
        std::int64_t startTime = 0, endTime = 0;
        int flushTime = 0;
        WIRE(channelId, saleType, icon, startTime, endTime, flushTime)
    };
    /// The reward of one day.
    struct EveryDayLoginLog {
        int id = 0, userId = 0, activeType = 0, rewardType = 0, rewardNum = 0, totalDays = 0;
        std::int64_t created = 0;
        int diffDays = 0;  ///< its day, from 1
        int receive = 0;   ///< 1: claimed
        int clientGetState = 0;
        WIRE(id, userId, activeType, rewardType, rewardNum, totalDays, created, diffDays, receive, clientGetState)
    };
    /// The reward for a number of days.
    struct TotalLoginLog {
        int id = 0, userId = 0, activeType = 0, rewardType = 0, rewardNum = 0;
        int totalDays = 0;  ///< how many days it takes
        std::int64_t created = 0;
        int receive = 0;
        int clientGetState = 0;
        WIRE(id, userId, activeType, rewardType, rewardNum, totalDays, created, receive, clientGetState)
    };

    std::optional<SaleActiveUser> saleActiveUser;
    std::optional<SaleActiveResource> saleActiveResource;
    std::vector<EveryDayLoginLog> everyDayLoginLog;
    std::vector<TotalLoginLog> totalLoginLog;
    WIRE(saleActiveUser, saleActiveResource, everyDayLoginLog, totalLoginLog)
};

/// A claimed reward (51), with the updated lists.
struct GetRewardReturnDataClass {
    int type = 0, count = 0, reward_type = 0, optype = 0, heroId = 0;
    std::vector<ChristmasActivityData::EveryDayLoginLog> everyDayLoginLog;
    std::vector<ChristmasActivityData::TotalLoginLog> totalLoginLog;
    WIRE(type, count, reward_type, optype, heroId, everyDayLoginLog, totalLoginLog)
};

/// The content of one day's box, from the profile sync.
struct ChristmasDayAwardConfig {
    std::string day;  ///< its date
    int type = 0;     ///< 1 coins, 2 diamonds
    int num = 0, heroId = 0, diffDays = 0;
    WIRE(day, type, num, heroId, diffDays)
};

/// An extra reward for a number of days: coins, diamonds or, as type 3, a hero.
struct ChristmasTotleAwardConfig {
    int total = 0, type = 0, num = 0, heroId = 0;
    WIRE(total, type, num, heroId)
};

/// Gifts for logging in around Christmas. `ChristmasPanel` shows them.
class ChristmasLogin : public Singleton<ChristmasLogin> {
public:
    /// The state of a reward, in its `clientGetState`.
    enum RewardGetTypeEnum { UnableGet = 1, CanGet, Geted, OverTime };
    using Gift = Answer<GetRewardReturnDataClass>;

    std::optional<ChristmasActivityData> ChristmasRecvData;          ///< the server's latest answer
    std::vector<ChristmasDayAwardConfig> mEveryDayLoginAwardConfig;  ///< from the first day on
    std::vector<ChristmasTotleAwardConfig> mTotalLoginAwardConfig;
    std::string mChristmasActivityStartTime, mChristmasActivityEndTime;

    /// The player's progress. Null until the server has sent it, and after the activity.
    const ChristmasActivityData::SaleActiveUser* player() const {
        return ChristmasRecvData && ChristmasRecvData->saleActiveUser ? &*ChristmasRecvData->saleActiveUser : nullptr;
    }
    /// True while the activity takes place: the server has sent the rewards, and has not said since that it is over.
    bool isKnown() const { return !mEveryDayLoginAwardConfig.empty() || !mTotalLoginAwardConfig.empty(); }

    /// Asks for the player's progress. The answer is kept, even if the panel that asked has closed. This also happens
    /// after the first sync of each day.
    Later<Answer<ChristmasActivityData>> look();
    Signal<> looked;  ///< the player's progress has come
    void onCreate() override;
    void keepUp();
    static constexpr int isOver = -101;  ///< the answer's code, after the last day
    /// Called after that answer. The lobby no longer leads here today, whatever else the server sends.
    void end();

    /// Claims today's box, unless that is already being done.
    void claimDay();
    bool isClaimingDay() const { return isClaimingDay_; }
    Signal<const Gift&> dayClaimed;  ///< the result of `claimDay`
    /// Claims the reward for a number of days.
    static Later<Gift> claimTotal(int total);

    /// Updates the state of each reward. A past day's box can no longer be claimed.
    void ResolveServerData();
    /// True when a reward can be claimed now.
    bool CheckIsHaveReward();
    // Null when the server has sent none
    const ChristmasActivityData::EveryDayLoginLog* GetEveryDayLog(int day) const;
    const ChristmasActivityData::TotalLoginLog* GetTotalLoginLog(int total) const;

private:
    Routine claimToday();
    Routine lookToday();

    bool isClaimingDay_ = false;
    enum { unasked, asked, over } today_ = unasked;  // what the server has said of the player's progress today
};
