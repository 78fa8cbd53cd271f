#pragma once
#include <cstdint>

#include "game/net/online/Untold.h"

/// What each message to the room says of the own hero, beside its place. Whoever sees it do something writes that here,
/// and `BattleNet` sends it. Begins anew with each match.
struct UpMove : Untold {
    static UpMove& now();

    float moveX = 0, moveY = 0;    ///< where it aimed last
    float enemyX = 0, enemyY = 0;  ///< where the hero stood that it hit last
    std::int64_t skillTime = 0;    ///< its last attack, by the room's clock
    int width = 0, height = 0;     ///< how far the player sees

    // The last thing that it ate, so that the server hears of it once
    float eatObjX = -1000, eatObjY = -1000;
    int eatOldId = -1;
};
