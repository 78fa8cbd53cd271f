#pragma once
#include <cstdint>

#include "game/net/online/Untold.h"

/// What each message to the room reports about the player's hero, besides its position. Code that sees the hero do
/// something records it here, and `BattleNet` sends it. Reset for each match.
struct UpMove : Untold {
    static UpMove& now();
    /// Reads how much the player sees now.
    void takeView();

    float moveX = 0, moveY = 0;  ///< where the hero last aimed
    std::int64_t skillTime = 0;  ///< time of its last attack, on the room's clock
    float farther = 1;           ///< how many times the usual view the hero has learned to see
    int width = 0, height = 0;   ///< the size of the visible area; see `takeView`

    // The last thing it ate, so that it is reported only once
    float eatObjX = -1000, eatObjY = -1000;
    int eatOldId = -1;
};
