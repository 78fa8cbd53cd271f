#pragma once
#include "game/core/text/Record.h"

/// The progress of the hunt for the New-Year beast.
struct NianShouData {
    int localProcess = 0;   ///< the player's own kills
    int globalProcess = 0;  ///< all players' kills
    std::string rewardIds;  ///< ids of the rewards that the player has claimed, joined by ","
    int num = 0;            ///< players taking part
    WIRE(localProcess, globalProcess, rewardIds, num)
};
