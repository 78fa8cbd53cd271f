#pragma once
#include <tuple>

#include "game/match/end/Outcome.h"

/// What follows the end of a match in any mode: `GameConfigs::GameOver` leads here, and so does the clock of a timed
/// match. Writes the outcome, settles it with the server, leaves the arena, and opens the result panel of the mode. The
/// player gets there whatever fails on the way.
class MatchEnd : public Singleton<MatchEnd> {
public:
    using Type = GameConfigs::GameOverType;

    /// Called once at the start, to be notified of every end from then on.
    void onStart();
    /// The match is over for this player. A second end changes nothing.
    void over(Type why);

    /// A match has ended, but its result is not shown yet.
    bool isSettling() const;
    /// True when the room being entered is the one whose result was shown last. This happens when the server repeats an
    /// old answer, which would lead back into a match that is already paid.
    bool isEntryOld() const;

    /// Leads from a match to the team that sent the invitation.
    void takeInvitation();

    // Heard by the team modes
    Signal<> invitationTaken;  ///< the player is back in the lobby, and goes on to that team
    Signal<> partyLeft;

    /// Leads from the result back to the lobby.
    static void goHome();

private:
    Routine settle();
    Routine linger();
    void createGameOverPanel();

    /// Identifies how the player came into a room: the room, the hero, and the time.
    using Entry = std::tuple<int, std::int64_t, std::int64_t>;
    static Entry entry();

    Entry last_;  // the online match whose result was shown last
};
