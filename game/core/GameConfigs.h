#pragma once
#include "game/core/Singleton.h"

/// Numbers that every match and every screen shares.
class GameConfigs : public Shared<GameConfigs> {
public:
    GameConfigs() { takeScreen(); }

    int width = 0, height = 0;   ///< of the screen in pixels
    int ArenaHeighScore = 2500;  ///< best score in the low arena that opens the high one
    int TeamNumber = 5;          ///< heroes in a team

    /// The window has another size.
    void takeScreen();
};
