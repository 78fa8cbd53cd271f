#pragma once
#include "game/core/Json.h"
#include "game/core/Singleton.h"
#include "game/match/WaitingSign.h"

/// Finds the player a room for an online match in which everybody plays for themselves: registers the name, then asks
/// for a room of the mode and arena that are set. The panel from which the player left stays, and says that it
/// connects, until the room has opened. What keeps the player out is told, back in the lobby.
class BattleStartNet : public Singleton<BattleStartNet> {
public:
    /// One that is still looking gives way, so that two taps bring one room.
    void requestRegister(std::string_view nickName);
    /// The player does something else: whatever the server still answers begins and ends nothing.
    void cancelAll();
    /// The server was asked, and the match has not begun yet.
    bool isSeeking() const { return isSeeking_; }
    /// It begins.
    void arrive() { setSeeking(false); }

private:
    void setSeeking(bool isSeeking);
    void seek(std::string_view nickName);
    Routine start(std::string name);
    Routine pair(int userId, int started);
    Routine sendCheckTime();
    void refuse(int code);
    void backToLobby();

    int started_ = 0;                     // how often the player changed their mind
    std::int64_t startProtocolTime_ = 0;  // when the last search began, in milliseconds
    bool isSeeking_ = false;
    bool isKnown_ = true;  // the server has not said yet that it knows no such player
    std::optional<WaitingSign> sign_;
};
