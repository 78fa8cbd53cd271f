#pragma once
#include "engine/object/Signal.h"
#include "game/core/Singleton.h"
#include "game/net/Ask.h"

/// The Christmas login activity as the server tells it: the player's progress, and the rewards with their state.
struct ChristmasActivityData {
    struct SaleActiveUser {
        int userId = 0;
        int loginCount = 0;  ///< days on which the player came
        int diffDays = 0;    ///< today's number, from 1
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
    /// The reward of so many days.
    struct TotalLoginLog {
        int id = 0, userId = 0, activeType = 0, rewardType = 0, rewardNum = 0;
        int totalDays = 0;  ///< the days that it takes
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

/// A claimed reward (51), with the lists as they are after it.
struct ChristmasReward {
    int type = 0, count = 0, reward_type = 0, optype = 0, heroId = 0;
    std::vector<ChristmasActivityData::EveryDayLoginLog> everyDayLoginLog;
    std::vector<ChristmasActivityData::TotalLoginLog> totalLoginLog;
    WIRE(type, count, reward_type, optype, heroId, everyDayLoginLog, totalLoginLog)
};

/// What the box of one day holds, as the profile sync tells it.
struct ChristmasDayAwardConfig {
    std::string day;  ///< its date
    int type = 0;     ///< 1 coins, 2 diamonds
    int num = 0, heroId = 0, diffDays = 0;
    WIRE(day, type, num, heroId, diffDays)
};

/// What so many days bring on top: coins, diamonds or, as type 3, a hero.
struct ChristmasTotleAwardConfig {
    int total = 0, type = 0, num = 0, heroId = 0;
    WIRE(total, type, num, heroId)
};

/// Gifts for days on which the player came around Christmas. Their panel shows what is here.
class ChristmasLogin : public Singleton<ChristmasLogin> {
public:
    /// Whether a reward can be had, in its `clientGetState`.
    enum RewardGetTypeEnum { UnableGet = 1, CanGet, Geted, OverTime };
    using Gift = Answer<ChristmasReward>;

    std::optional<ChristmasActivityData> ChristmasRecvData;          ///< as the server last sent it
    std::vector<ChristmasDayAwardConfig> mEveryDayLoginAwardConfig;  ///< the first day first
    std::vector<ChristmasTotleAwardConfig> mTotalLoginAwardConfig;
    std::string mChristmasActivityStartTime, mChristmasActivityEndTime;

    /// How the player stands; none as long as the server has not told, and when it is over.
    const ChristmasActivityData::SaleActiveUser* player() const {
        return ChristmasRecvData && ChristmasRecvData->saleActiveUser ? &*ChristmasRecvData->saleActiveUser : nullptr;
    }
    /// It takes place at all.
    bool isKnown() const { return !mEveryDayLoginAwardConfig.empty() || !mTotalLoginAwardConfig.empty(); }

    /// Asks how it stands. What came is kept, whoever still waits for the answer.
    Later<Answer<ChristmasActivityData>> look();
    static constexpr int isOver = -101;  ///< the answer's code, after the last day

    /// Claims today's box, unless that is under way.
    void claimDay();
    bool isClaimingDay() const { return isClaimingDay_; }
    Signal<const Gift&> dayClaimed;  ///< how that ended
    /// Claims what so many days bring.
    static Later<Gift> claimTotal(int total);

    /// Finds out anew for each reward whether it can be had. Of days that went by only those are left that were taken.
    void ResolveServerData();
    /// A reward can be claimed now.
    bool CheckIsHaveReward();
    // None when the server knows none
    const ChristmasActivityData::EveryDayLoginLog* GetEveryDayLog(int day) const;
    const ChristmasActivityData::TotalLoginLog* GetTotalLoginLog(int total) const;

private:
    Routine claimToday();

    bool isClaimingDay_ = false;
};
