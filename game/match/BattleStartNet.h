#pragma once
#include "game/core/Json.h"
#include "game/core/Singleton.h"

/// Finds the player a room for an online match in which everybody plays for themselves: registers the name, then asks
/// for a room of the mode and arena that are set. What keeps the player out is told, back in the lobby.
class BattleStartNet : public Singleton<BattleStartNet> {
public:
    void requestRegister(std::string_view nickName);
    /// The player does something else: whatever the server still answers begins and ends nothing.
    void cancelAll() { ++started_; }

private:
    Routine start(std::string name);
    Routine pair(int userId, int started);
    static void refuse(int code);
    static void backToLobby();

    int started_ = 0;  // matches of another kind
};
