#pragma once
#include "game/core/text/Record.h"

/// How far the hunt for the New-Year beast has come.
struct NianShouData {
    int localProcess = 0;   ///< the player's own kills
    int globalProcess = 0;  ///< everybody's
    std::string rewardIds;  ///< rewards that the player has, joined by ","
    int num = 0;            ///< players taking part
    WIRE(localProcess, globalProcess, rewardIds, num)
};
