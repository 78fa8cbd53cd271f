#pragma once
#include "game/core/Record.h"
#include "game/liveops/ChristmasActivityData.h"
#include "game/liveops/NianShouData.h"

/// What the lobby's features send to the server and read from it. Fields are named as on the wire.

// Requests

/// Asks for the week cards (66).
struct SendUserDeviceData {
    int userId = -1;
    std::string deviceId;
    int idType = 0;
    WIRE(userId, deviceId, idType)
};

/// Asks for the first-purchase offer (62).
struct FirstChargeRewardUpLoadData {
    int userId = 0;
    WIRE(userId)
};

// Replies

/// The first-purchase offer (62).
struct FirstChargeRewardRecvData {
    int skinId = 0, diamond = 0;
    WIRE(skinId, diamond)
};
using FirstChargeRewardRecvContent = ServerReply<FirstChargeRewardRecvData>;

/// A purchase in the activity shop (217). Values are lists of props.
struct BuyShopData {
    int code = 0, shopId = 0;
    std::string rewardValue, changeValue, finalValue;
    WIRE(code, shopId, rewardValue, changeValue, finalValue)
};
using BiuShopDataContent = ServerReply<BuyShopData>;

/// Diamonds for watched videos (23).
struct OperateBackData {
    int op_code = 0, diamond = 0, coin = 0;
    std::string pid;
    int operateType = 0;
    std::int64_t utc = 0;
    WIRE(op_code, diamond, coin, pid, operateType, utc)
};
using DiamondOperate = ServerReply<OperateBackData>;

/// A claimed achievement (212).
struct GetAchievementData {
    int code = 0, achievementId = 0, activityId = 0;
    std::string changeValue, finalValue;
    WIRE(code, achievementId, activityId, changeValue, finalValue)
};
using GetAchievementDataBase = ServerReply<GetAchievementData>;

/// A claimed Christmas reward (51), with the lists as they are after it.
struct GetChristmasRewardReturnData : ServerDataBaseContent {
    struct GetRewardReturnDataClass {
        int type = 0, count = 0, reward_type = 0, optype = 0, heroId = 0;
        std::vector<ChristmasActivityData::EveryDayLoginLog> everyDayLoginLog;
        std::vector<ChristmasActivityData::TotalLoginLog> totalLoginLog;
        WIRE(type, count, reward_type, optype, heroId, everyDayLoginLog, totalLoginLog)
    };
    std::optional<GetRewardReturnDataClass> data;
    WIRE(code, key, message, data)
};

/// A claimed reward of the New-Year beast (262).
struct GetNianShouRewardData {
    int code = 0, rewardId = 0;
    std::string changeValue, finalValue;
    WIRE(code, rewardId, changeValue, finalValue)
};
using GetNianShouRewardDataBase = ServerReply<GetNianShouRewardData>;
using SyncNianShouDataBase = ServerReply<NianShouData>;

/// The new-player card (203); times are Unix seconds as text.
struct NewPlayerCardData {
    int activityStatus = 0, cardStatus = 0;
    std::string endtime, remainingtime;
    WIRE(activityStatus, cardStatus, endtime, remainingtime)
};
using NewPlayerCardDataBase = ServerReply<NewPlayerCardData>;

/// The scores of the running activities (215).
struct NewActivityDataScoond {
    int activityId = 0, score = 0;
    WIRE(activityId, score)
};
struct NewyncActivityData {
    std::optional<std::vector<NewActivityDataScoond>> activityList;
    WIRE(activityList)
};
using NewSyncActivityDataBase = ServerReply<NewyncActivityData>;

/// An opened egg (214).
struct OpenActivityData {
    int code = 0;
    std::string changeValue, finalValue, rewardValue, exchangeValue;
    int openType = 0, lastNum = 0, boxId = 0;
    WIRE(code, changeValue, finalValue, rewardValue, exchangeValue, openType, lastNum, boxId)
};
using OpenActivityEggDataBase = ServerReply<OpenActivityData>;

/// A claimed gift of the seven-day login (52).
struct ScenveDayAwardConfig : ServerDataBaseContent {
    struct GetReward {
        int coin = 0;
        std::string skin;
        int diamond = 0, type = 0, gameCoin = 0;
        WIRE(coin, skin, diamond, type, gameCoin)

        /// How much of it; one of whatever is no currency.
        int getCount() const { return type == 2 ? coin : type == 3 ? diamond : type == 4 ? gameCoin : 1; }
    };
    std::optional<GetReward> data;
    WIRE(code, key, message, data)
};

/// One day of the seven-day login, as the profile sync brings them (40).
struct GetSevenActivityRewardReturn {
    std::string day, type, coinNum, diamondNum, skinId, gameCoinNum;
    WIRE(day, type, coinNum, diamondNum, skinId, gameCoinNum)

    std::string getCount() const {
        return type == "2" ? coinNum : type == "3" ? diamondNum : type == "4" ? gameCoinNum : "1";
    }
};

/// Free diamonds for videos (24).
struct VedioData {
    int a_times = 0, adDiamondNum = 0;
    std::int64_t utc = 0;
    WIRE(a_times, adDiamondNum, utc)
};
using VedioAdCountDown = ServerReply<VedioData>;

/// Players of the last matches (29). They come as a JSON text inside the reply.
struct RecentMateModel {
    int uid = -1;
    std::string uname;
    int state = -1, icon = 0;
    WIRE(uid, uname, state, icon)
};
struct RecentMateListData {
    std::string r_teams;
    std::vector<RecentMateModel> m_mapMembers;
    WIRE(r_teams)

    bool onRead();
};

/// The gift box after a match (60).
struct GiftBoxData {
    int coin = 0, coinLimit = 0, coinRewardNum = 0, diamond = 0, diamondLimit = 0, diamondRewardNum = 0;
    int coinTotal = 0, diamondTotal = 0, id = 0;
    std::int64_t created = 0, modified = 0;
    int reward = 0, userId = 0, watchNum = 0, boxTime = 0;
    WIRE(coin, coinLimit, coinRewardNum, diamond, diamondLimit, diamondRewardNum, coinTotal, diamondTotal, id, created,
         modified, reward, userId, watchNum, boxTime)
};

/// One exchange of an activity's shop (40): some of one prop for some of another.
struct ActivityExchangeData {
    int exchangeId = 0;
    int exchangePropId = 0, exchangePropNum = 0;  ///< what is paid
    int propId = 0, propNum = 0;                  ///< what one gets
    int limitType = 0, limitNum = 0;
    int exchangeNum = 0;     ///< how often it was done
    int exchangeStatus = 0;  ///< 1: possible now
    WIRE(exchangeId, exchangePropId, exchangePropNum, propId, propNum, limitType, limitNum, exchangeNum, exchangeStatus)
};

/// An egg box with its draws for coins and for videos (40).
struct BoxEggActivityContent {
    int boxId = 0;
    std::string startDate, endDate;
    int isActive = 0, coinLimit = 0, advLimit = 0, cost = 0;
    WIRE(boxId, startDate, endDate, isActive, coinLimit, advLimit, cost)
};

/// Whether and when the phone reminds the player, from a cloud text of the platform.
struct NewOneUnLimitedPushConfig {
    int new_one_unlimited_push_open = 0, new_one_unlimited_push_starttime = 0;
    WIRE(new_one_unlimited_push_open, new_one_unlimited_push_starttime)
};
