#pragma once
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

/// Gifts for days on which the player came around Christmas. Their panel shows what is here.
class ChristmasLogin : public Singleton<ChristmasLogin> {
public:
    std::optional<ChristmasActivityData> ChristmasRecvData;  ///< as the server last sent it

    /// Asks how it stands. What came is kept, whoever still waits for the answer.
    Later<Answer<ChristmasActivityData>> look();
    static constexpr int isOver = -101;  ///< the answer's code, after the last day

    /// A reward can be claimed now.
    bool CheckIsHaveReward() const;
};
