#include "game/data/sync/NameReport.h"

#include "game/data/UserDataManager.h"
#include "game/net/Ask.h"
#include "game/platform/DeviceHelper.h"

Routine reportName() {
    struct Named {
        int userId;
        std::string hardid, oldHardid, nickName;
        WIRE(userId, hardid, oldHardid, nickName)
    };
    const Named player{Player::shared().id, DeviceHelper::getDeviceId(), DeviceHelper::getUniqueIdentifier(),
                       profile().NickName()};
    co_await ask(NetConfig::HttpTaskType_REGISTER, player);
}
