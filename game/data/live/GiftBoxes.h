/*
 * A plain record without logic: every number starts at 0, and WIRE repeats the fields, so a new
 * one has to be entered in both places.
 */
#pragma once
#include "game/core/text/Record.h"

/// The gift box after a match (60).
struct GiftBoxData {
    int coin = 0, coinLimit = 0, coinRewardNum = 0, diamond = 0, diamondLimit = 0, diamondRewardNum = 0;
    int coinTotal = 0, diamondTotal = 0, id = 0;
    std::int64_t created = 0, modified = 0;
    int reward = 0, userId = 0, watchNum = 0, boxTime = 0;
    WIRE(coin, coinLimit, coinRewardNum, diamond, diamondLimit, diamondRewardNum, coinTotal, diamondTotal, id, created,
         modified, reward, userId, watchNum, boxTime)
};
