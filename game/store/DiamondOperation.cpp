#include "game/store/DiamondOperation.h"

#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/DiamondVideos.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/tips/TipsManager.h"

namespace {
struct Order {
    int userId = profile().UserId();
    std::string deviceId = DeviceHelper::getDeviceId(), oldHardid = DeviceHelper::getUniqueIdentifier();
    int idType = 0, operateType = 2001;
    std::string business;  // {"pid": the pack}
    int num = 0, type = 0;
    WIRE(userId, deviceId, oldHardid, idType, operateType, business, num, type)
};
void take(const OperateBackData& sold) {
    if (sold.op_code != 0) return;
    profile().takeDiamonds(sold.diamond);
    profile().takeCoins(sold.coin);
}
}  // namespace

Routine operateDiamond(int diamondNum, std::string productId) {
    constexpr int lacksDiamonds = -1;
    struct Pack {
        std::string pid;
        WIRE(pid)
    };
    const Order order{.business = record::encode(Pack{productId}), .num = diamondNum};
    const auto sold =
        co_await claim<OperateBackData>(NetConfig::HttpTaskType_OperateDiamond, order, take, ClaimKind::purchase);
    if (!sold || sold->op_code == 0) co_return;
    TipsManager::Instance()->showTipOfTID(sold->op_code == lacksDiamonds ? "gems_not_enough_desc"_tid
                                                                         : "check_order_fail_pay"_tid);
}
