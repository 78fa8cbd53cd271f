#pragma once
#include <atomic>
#include <cstdint>

/// Where the player is: in the lobby, entering a room, in a room, or reconnecting.
enum GameState { E_Game_Node = 1, E_Game_In_Start, E_Game_Paring, E_Game_Reconnecting, E_Game_In_Game };

/// Why the last match connection ended.
enum CloseType { E_Type_None = 1, E_Type_Pause, E_Type_Exit_Game, E_Type_ReCon_Fail };

/// Whether the player is in a match, which kind, and the time there. The network worker also reads the atomic values.
struct Whereabouts {
    static Whereabouts& now();

    GameState gameState = E_Game_Node;
    // The steps of the way into a match and out of it. Nothing else changes the state.
    void reachLobby() { gameState = E_Game_In_Start; }
    void setOut() { gameState = E_Game_Paring; }   ///< for a room that the server has found
    void arrive() { gameState = E_Game_In_Game; }  ///< its socket is open, and the match begins
    void leave(bool isLobbyOpen) { gameState = isLobbyOpen ? E_Game_In_Start : E_Game_Node; }

    bool isInRoom() const { return gameState == E_Game_In_Game; }  ///< an online match is running
    bool isAtHome() const { return isInGame && !isInRoom(); }      ///< a match against bots is running
    std::atomic<bool> isInGame = false;                            ///< either of the two

    std::atomic<std::int64_t> serverTime = 0;            ///< time of the room's last frame, in milliseconds
    std::atomic<bool> bQuitByAverageQualityBad = false;  ///< the client left because the connection was too bad
    CloseType closeType = E_Type_None;                   ///< kept for others: the game itself does not read it
};
