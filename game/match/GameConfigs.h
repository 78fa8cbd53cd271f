#pragma once
#include "game/core/Singleton.h"

/// Numbers that every match and every screen shares.
class GameConfigs : public Shared<GameConfigs> {
public:
    GameConfigs();

    int width, height;  ///< of the screen in pixels, when the game began to use them
    int ArenaHeighScore = 2500;  ///< best score in the low arena that opens the high one
    int TeamNumber = 5;          ///< heroes in a team
};
