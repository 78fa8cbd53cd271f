#pragma once
#include "game/net/Ask.h"

/// Free diamonds for videos (24).
struct VedioData {
    int a_times = 0, adDiamondNum = 0;
    std::int64_t utc = 0;
    WIRE(a_times, adDiamondNum, utc)
};

/// What a watched video brought (23).
struct OperateBackData {
    int op_code = 0, diamond = 0, coin = 0;
    std::string pid;
    int operateType = 0;
    std::int64_t utc = 0;
    WIRE(op_code, diamond, coin, pid, operateType, utc)
};

/// How many of them are left today, for whoever only wants to know that.
struct VideosLeft {
    int a_times = 0;
    WIRE(a_times)
};
Later<Answer<VideosLeft>> askForVideosLeft();
