#pragma once
#include "game/core/Singleton.h"
#include "game/core/mode/ModeManager.h"
#include "game/core/text/Json.h"
#include "game/match/WaitingSign.h"

/// The player's way into an online match: there is one at a time, and a later one gives up the earlier. The panel from
/// which the player left stays, and says that it connects, until the room has opened. What keeps the player out is
/// told, back in the lobby.
class BattleStartNet : public Singleton<BattleStartNet> {
public:
    /// Enters a room that the server has found, whoever asked for it: `reply` is the whole answer that holds the room.
    void enterFound(std::string_view reply, EModeType mode, EArenaType arena = eHeigh);

    /// Finds a room for a match in which everybody plays for themselves, under the profile's name. A newcomer takes
    /// the first steps against bots.
    void startOnlineGame(EModeType mode, EArenaType arena);
    /// The same, as the last one was.
    void requestRegister(std::string_view nickName);

    /// Takes a way that asks for time. It ends, at what it waits for, as soon as the player takes another.
    void follow(Routine way);
    /// The player does something else: whatever the server still answers begins and ends nothing.
    void cancelAll();
    /// The server was asked, and the match has not begun yet.
    bool isSeeking() const { return isSeeking_; }
    /// It begins.
    void arrive() { setSeeking(false); }

private:
    void setSeeking(bool isSeeking);
    Routine walk(Routine way, int turn);
    Routine start(std::string name);
    Routine pair(int userId);
    Routine sendCheckTime();
    void refuse(int code);
    void backToLobby();

    int turns_ = 0;                       // how often the player changed their mind
    int way_ = 0;                         // the routine that leads there
    std::int64_t startProtocolTime_ = 0;  // when the last search began, in milliseconds
    bool isSeeking_ = false;
    bool isKnown_ = true;  // the server has not said yet that it knows no such player
    std::optional<WaitingSign> sign_;
};
