#pragma once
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
    void showTimed() const;
    void createGameOverPanel();
    void open(UIType result) const;

    Type type_ = Type::GameOver;
    bool isSettling_ = false;
};
