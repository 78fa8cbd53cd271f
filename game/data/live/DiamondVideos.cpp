/*
 * Asks how many videos are left, and clears balances that a refusal did not fill in.
 */
#include "game/data/live/DiamondVideos.h"

#include "game/platform/DeviceHelper.h"

Later<Answer<VideosLeft>> askForVideosLeft() {
    struct Question {
        int userId;
        std::string deviceId, oldHardid;
        int idType;
        WIRE(userId, deviceId, oldHardid, idType)
    };
    const Question question{Player::shared().id, DeviceHelper::getDeviceId(), DeviceHelper::getUniqueIdentifier(), 0};
    return ask<VideosLeft>(NetConfig::HttpTaskType_GetVedioCountDown, question);
}

OperateBackData balancesIn(OperateBackData answer, bool isRefused) {
    // With `op_code` 5, coin 0 and diamond 30, coin becomes empty and diamond stays 30. In a
    // success, 0 is a real balance.
    for (auto* total : {&answer.coin, &answer.diamond})
        if ((isRefused || answer.op_code != 0) && *total == 0) total->reset();
    return answer;
}
