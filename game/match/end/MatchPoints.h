#pragma once

/// The points that a match earns for a festival, beside its coins. They are sent with the match's result, and the
/// server answers with the new totals.
struct MatchPoints {
    int activityId = 0;   ///< the festival; 0: none
    int changeScore = 0;  ///< points of this match
    int scoreLimit = 0;   ///< 0: no more points can be earned
    int finalScore = 0;   ///< all that the player has now

    /// Keeps the answer, and adds the points to the festival.
    void takePoints(const MatchPoints& answer);
    /// The number of beaten beasts that no match has reported yet.
    static int beasts();
    /// Returns that number, and resets it.
    static int takeBeasts();
};
