#pragma once
#include <tuple>

#include "game/core/GameConfigs.h"
#include "game/ui/UIManager.h"

/// What follows when a match ends, whichever it was: `GameConfigs::GameOver` leads here. The arena is left, the match
/// is settled with the server, and the result that belongs to the mode opens. Whatever fails on the way, the player
/// gets there; a result that has no panel yet leads to the lobby.
class MatchEnd : public Singleton<MatchEnd> {
public:
    using Type = GameConfigs::GameOverType;

    /// Once at the start: from then on it hears of every end.
    void onStart();

    /// A match has ended, and its result is not there yet.
    bool isSettling() const { return isSettling_; }
    /// How the last match ended: result panels show what fits.
    Type type() const { return type_; }
    /// The room that is being entered is that of the last result. A server that repeats an old answer would lead back
    /// into a match that is paid.
    bool isEntryOld() const;

    // What the rooms of the teams do for a result panel
    Signal<> invitationTaken;  ///< the player is in the lobby, and goes on to the team that invited him
    Signal<> partyLeft;

    /// From its result back to the lobby.
    static void goHome();

    /// The clock of a timed room has run out, or the player leaves it for an invitation.
    void timeOver(Type type);

private:
    void gameOver(Type type);
    Routine settle();
    Routine settleTimed();
    Routine settleRoyale();
    Routine settleRanked();
    Routine linger();
    void showTimed();
    void createGameOverPanel();
    void open(UIType result);

    /// How the player came into a room: the room, the hero, and when.
    using Entry = std::tuple<int, std::int64_t, std::int64_t>;
    static Entry entry();

    Type type_ = Type::GameOver;
    bool isSettling_ = false;
    Entry last_;  // into the online match that had its result last
};
