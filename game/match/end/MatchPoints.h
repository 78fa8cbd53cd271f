#pragma once

/// What a match earns for a festival, beside its coins. It goes up with the match's result, and the server answers what
/// it came to.
struct MatchPoints {
    int activityId = 0;   ///< the festival; 0: none
    int changeScore = 0;  ///< points of this match
    int scoreLimit = 0;   ///< 0: there are no more of them
    int finalScore = 0;   ///< all that the player has now

    /// Keeps the answer, and gives the festival its points.
    void takePoints(const MatchPoints& answer);
    /// Beasts that the player has beaten and the server does not know of.
    static int takeBeasts();
};
