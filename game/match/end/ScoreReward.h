#pragma once

/// The bonus for a good score, on top of the match's coins. It is owed as soon as the match is over, and paid once:
/// with the result or, if the app was closed before that, at its next start.
class ScoreReward {
public:
    static void owe();
    /// Pays what is owed, and returns the amount.
    static int pay();

    /// The bonus for `score`. It equals `best` when it is a new best score.
    static int of(int score, int best, int base);
};
