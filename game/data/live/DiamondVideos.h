#pragma once
#include "game/net/Ask.h"
#include "game/platform/DeviceHelper.h"

/// Free diamonds for videos (24).
struct VedioData {
    int a_times = 0, adDiamondNum = 0;
    std::int64_t utc = 0;
    WIRE(a_times, adDiamondNum, utc)
};

/// How many videos are left today, for callers that need nothing else.
struct VideosLeft {
    int a_times = 0;
    WIRE(a_times)
};
Later<Answer<VideosLeft>> askForVideosLeft();

constexpr int DIAMOND_FREE_AD = 1001, DIAMOND_BUY_COIN = 2001;  ///< the operations of the next two requests

/// Asks the server to credit the diamonds for a watched video (23).
struct VideoReward {
    int userId = Player::shared().id;
    std::string deviceId = DeviceHelper::getDeviceId(), oldHardid = DeviceHelper::getUniqueIdentifier();
    int idType = 0, operateType = DIAMOND_FREE_AD, type = 1, num = 0;
    std::string business;
    WIRE(userId, deviceId, oldHardid, idType, operateType, type, num, business)
};

/// Asks the server to sell coins for diamonds (23).
struct DiamondOrder {
    int userId = Player::shared().id;
    std::string deviceId = DeviceHelper::getDeviceId(), oldHardid = DeviceHelper::getUniqueIdentifier();
    int idType = 0, operateType = DIAMOND_BUY_COIN;
    std::string business;  ///< {"pid": the pack of coins}
    int num = 0, type = 0;
    WIRE(userId, deviceId, oldHardid, idType, operateType, business, num, type)
};

/// The player's balances afterwards.
struct OperateBackData {
    int op_code = 0;  ///< not 0: refused
    std::optional<int> diamond, coin;
    std::string pid;
    int operateType = 0;
    std::int64_t utc = 0;
    WIRE(op_code, diamond, coin, pid, operateType, utc)
};

/// The balances in an answer. Servers refuse by the answer's code or by that of the operation. A refusal may hold the
/// balances, too, but a 0 in it only means that nobody filled it in.
OperateBackData balancesIn(OperateBackData answer, bool isRefused = false);
