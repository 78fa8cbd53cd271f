#pragma once
#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

/// Numbers that every match and every screen shares, and the way out of a match.
class GameConfigs : public Shared<GameConfigs> {
public:
    GameConfigs() { takeScreen(); }

    int width = 0, height = 0;   ///< of the screen in pixels
    int ArenaHeighScore = 2500;  ///< best score in the low arena that opens the high one
    int TeamNumber = 5;          ///< heroes in a team

    /// The window has another size.
    void takeScreen();

    /// How a match ends. Result screens know these numbers.
    enum class GameOverType {
        GameOver,              ///< as usual: a fall for good, a quit, no time left
        GameOver_5v5Match,     ///< the player leaves it for an invitation into a team
        GameOver_BattleRoyale  ///< the last hero stands
    };
    /// Ends the match. What follows, `MatchEnd` in game/match knows.
    static void GameOver(GameOverType type) { shared().over(type); }
    Signal<GameOverType> over;
};
