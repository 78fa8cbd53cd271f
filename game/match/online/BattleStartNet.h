#pragma once
#include "game/core/Singleton.h"
#include "game/core/mode/MatchPlan.h"
#include "game/core/text/Json.h"
#include "game/ui/WaitingSign.h"

/// The player's way into an online match. There is only one at a time: a new one cancels the last. The panel where the
/// player started stays open and shows "connecting" until the room has opened. If something keeps the player out, the
/// lobby says why.
class BattleStartNet : public Singleton<BattleStartNet> {
public:
    /// Enters a room that the server has found, whichever request asked for it. `reply` is the whole answer with the
    /// room.
    void enterFound(std::string_view reply, MatchPlan plan);

    /// Finds a room for a match in which everybody plays for themselves, under the profile's name. A newcomer takes
    /// the first steps against bots.
    void startOnlineGame(EModeType mode, EArenaType arena);
    /// Does the same again with the last mode and arena.
    void requestRegister(std::string_view nickName) { seek(MatchPlan::now(), nickName); }

    /// Runs a routine that leads into a match. It is stopped as soon as the player starts another one.
    void follow(Routine way);
    /// The player does something else: answers that still come are ignored.
    void cancelAll();
    /// The server was asked for a room, and the match has not begun yet.
    bool isSeeking() const { return isSeeking_; }
    /// The match begins.
    void arrive() { setSeeking(false); }

private:
    void setSeeking(bool isSeeking);
    Routine walk(Routine way, int turn);
    void seek(const MatchPlan& plan, std::string_view name);
    Routine start(MatchPlan plan, std::string name);
    Routine pair(MatchPlan plan, int userId);
    Routine sendCheckTime();
    void refuse(int code, const MatchPlan& plan);
    void backToLobby();

    int turns_ = 0;                       // how often the player changed their mind
    int way_ = 0;                         // the routine that leads into the match
    std::int64_t startProtocolTime_ = 0;  // when the last search began, in milliseconds
    bool isSeeking_ = false;
    bool isKnown_ = true;  // false once the server has said that it does not know this player
    std::optional<WaitingSign> sign_;
};
