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

OperateBackData balancesIn(const Answer<OperateBackData>& answer) {
    auto purse = answer.data.value_or(OperateBackData());
    for (auto* total : {&purse.coin, &purse.diamond})
        if (!answer && *total == 0) total->reset();
    return purse;
}
