#pragma once
#include <string>
#include <vector>

#include "game/data/heroes/SkinItemConfig.h"
#include "game/net/Ask.h"

/// The reward for a season (90): the new totals, 0 for anything that was not included, and the pictures of the heroes.
struct SeasonRewardData {
    int coin = 0, diamond = 0, score = 0;
    std::string skin;
    WIRE(coin, diamond, score, skin)

    std::vector<const SkinItemConfig*> heroes() const;
};

/// How much the last reward added to the player's balance.
struct SeasonGain : Shared<SeasonGain> {
    int coins = 0, diamonds = 0;
};

/// The player receives the reward as soon as the server has answered, even if the panel has been closed.
Later<Answer<SeasonRewardData>> claimSeasonReward();
