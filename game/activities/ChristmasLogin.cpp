#include "game/activities/ChristmasLogin.h"

#include "game/core/Debugger.h"
#include "game/core/SingletonMade.h"
#include "game/data/ActivityConstant.h"
#include "game/data/AtSync.h"
#include "game/data/NetForNotice.h"
#include "game/platform/DeviceHelper.h"

template class Singleton<ChristmasLogin>;

bool ChristmasLogin::CheckIsHaveReward() const {
    if (!ChristmasRecvData || !ChristmasRecvData->saleActiveUser) return false;
    const auto& player = *ChristmasRecvData->saleActiveUser;
    return std::ranges::any_of(ChristmasRecvData->everyDayLoginLog,
                               [&](const auto& day) { return day.receive != 1 && day.diffDays == player.diffDays; }) ||
           std::ranges::any_of(ChristmasRecvData->totalLoginLog, [&](const auto& total) {
               return total.receive == 0 && player.loginCount >= total.totalDays;
           });
}

Later<Answer<ChristmasActivityData>> ChristmasLogin::look() {
    struct Client {
        int userId;
        std::string clientVersion;
        int systemType, channelId;
        std::string hardId;
        WIRE(userId, clientVersion, systemType, channelId, hardId)
    };
    const Client client{Player::shared().id, Debugger::shared().cv, Debugger::shared().systemType,
                        NetForNotice::GetChannel(), DeviceHelper::getDeviceId()};
    return ask<ChristmasActivityData>(
        NetConfig::HttpTaskType_ChristmasActivityData, client,
        [](const ChristmasActivityData& activity) { Instance()->ChristmasRecvData = activity; });
}

static void endSale() { ActivityConstant::shared().mSaleActiveOpen = false; }
static const AtSync sale{SyncStep::activities, endSale};
