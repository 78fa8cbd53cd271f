#pragma once
#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

/// Values that every match and every screen shares, and the signal that ends a match.
class GameConfigs : public Shared<GameConfigs> {
public:
    GameConfigs() { takeScreen(); }

    int width = 0, height = 0;   ///< size of the screen in pixels
    int ArenaHeighScore = 2500;  ///< best score in the low arena that unlocks the high one
    int TeamNumber = 5;          ///< heroes in a team

    /// Reads the new size after the window was resized.
    void takeScreen();

    /// How a match ends. Result screens use these numbers.
    enum class GameOverType {
        GameOver,              ///< the usual end: the hero died for good, the player quit, or time ran out
        GameOver_5v5Match,     ///< the player accepted an invitation to a team
        GameOver_BattleRoyale  ///< one hero is left standing
    };
    /// Ends the match. `MatchEnd` in game/match decides what follows.
    static void GameOver(GameOverType type) { shared().over(type); }
    Signal<GameOverType> over;
};
