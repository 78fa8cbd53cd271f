#pragma once
#include <tuple>

#include "game/core/GameConfigs.h"
#include "game/ui/UIManager.h"

/// What follows the end of a match in any mode: `GameConfigs::GameOver` leads here. Leaves the arena, settles the match
/// with the server, and opens the result panel of the mode. The player gets there whatever fails on the way; a mode
/// without such a panel leads to the lobby.
class MatchEnd : public Singleton<MatchEnd> {
public:
    using Type = GameConfigs::GameOverType;

    /// Called once at the start, to be notified of every end from then on.
    void onStart();

    /// A match has ended, but its result is not shown yet.
    bool isSettling() const { return isSettling_; }
    /// How the last match ended, for the result panels.
    Type type() const { return type_; }
    /// True when the room being entered is the one whose result was shown last. This happens when the server repeats an
    /// old answer, which would lead back into a match that is already paid.
    bool isEntryOld() const;

    // Sent by the team modes to the result panel
    Signal<> invitationTaken;  ///< the player is back in the lobby, and goes on to the team that sent the invitation
    Signal<> partyLeft;

    /// Leads from the result back to the lobby.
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

    /// Identifies how the player came into a room: the room, the hero, and the time.
    using Entry = std::tuple<int, std::int64_t, std::int64_t>;
    static Entry entry();

    Type type_ = Type::GameOver;
    bool isSettling_ = false;
    Entry last_;  // the online match whose result was shown last
};
