#pragma once
#include "game/core/Record.h"

/// What a player gets at the end of a ranked season, from some score on.
struct QualifyingRewardCfg {
    struct RewardData {
        std::string type;  ///< "1": coins, "2": diamonds, "3": a hero
        std::string coinNum, diamondNum, skinIds;
        WIRE(type, coinNum, diamondNum, skinIds)
    };

    int minScore = 0;
    std::vector<RewardData> rewards;
    WIRE(minScore, rewards)
};
