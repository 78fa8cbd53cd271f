#pragma once
#include <atomic>
#include <cstdint>

/// Where the player is: in the lobby, on the way into a room, in it, or between.
enum GameState { E_Game_Node = 1, E_Game_In_Start, E_Game_Paring, E_Game_Reconnecting, E_Game_In_Game };

/// Why the last match connection ended.
enum CloseType { E_Type_None = 1, E_Type_Pause, E_Type_Exit_Game, E_Type_ReCon_Fail };

/// Whether the player is in a match, in which kind, and what time it is there. The network worker looks here too, at
/// the atomic values.
struct Whereabouts {
    static Whereabouts& now();

    /// Whoever leads the player on writes it.
    GameState gameState = E_Game_Node;
    bool isInRoom() const { return gameState == E_Game_In_Game; }  ///< an online match runs
    bool isAtHome() const { return isInGame && !isInRoom(); }      ///< a match against bots does
    std::atomic<bool> isInGame = false;                            ///< either

    std::atomic<std::int64_t> serverTime = 0;            ///< of the last frame of the room, in milliseconds
    std::atomic<bool> bQuitByAverageQualityBad = false;  ///< the link was so bad that the client left
    CloseType closeType = E_Type_None;
};
