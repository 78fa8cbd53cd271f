#pragma once
#include <string>
#include <vector>

#include "game/data/heroes/SkinItemConfig.h"
#include "game/net/Ask.h"

/// What a season has brought (90): the totals after it, 0 for what it did not bring, and the pictures of the heroes.
struct SeasonRewardData {
    int coin = 0, diamond = 0, score = 0;
    std::string skin;
    WIRE(coin, diamond, score, skin)

    std::vector<const SkinItemConfig*> heroes() const;
};

/// How much of the last one was new to the purse.
struct SeasonGain : Shared<SeasonGain> {
    int coins = 0, diamonds = 0;
};

/// The player has it as soon as the server has answered, whether somebody looks or not.
Later<Answer<SeasonRewardData>> claimSeasonReward();
