/*
 * Both functions send the device's two identifiers and a name and return the pending answer; the
 * second adds the id of the current player and lets the caller choose the request.
 */
#include "game/data/sync/registerPlayer.h"

#include "game/platform/DeviceHelper.h"

Later<Answer<int>> registerPlayer(std::string_view name) {
    struct Device {
        std::string hardid, oldHardid, nickName;
        int icon = 1;
        WIRE(hardid, oldHardid, nickName, icon)
    };
    // The values are matched by position, and `icon` keeps its 1.
    const Device device{DeviceHelper::getDeviceId(), DeviceHelper::getUniqueIdentifier(), std::string(name)};
    return ask<int>(NetConfig::HttpTaskType_REGISTER, device);
}

Later<Answer<int>> registerAs(const std::string& nickName, HttpTask task) {
    struct Device {
        int userId;
        std::string hardid, oldHardid, nickName;
        WIRE(userId, hardid, oldHardid, nickName)
    };
    const Device device{Player::shared().id, DeviceHelper::getDeviceId(), DeviceHelper::getUniqueIdentifier(),
                        nickName};
    return ask<int>(task, device);
}
