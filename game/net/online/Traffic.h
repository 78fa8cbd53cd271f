#pragma once
#include <cstdint>

/// What the developers' overlay shows about the battle socket: bytes sent, and durations in milliseconds.
struct Traffic {
    static Traffic& now();

    std::int64_t flow = 0, uploadTime = 0, jsonTime = 0, receiveTime = 0, sendTime = 0;
};
