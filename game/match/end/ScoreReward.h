#pragma once

/// What a good score earns beyond the coins of its match. It is owed as soon as the match is over, and paid once: with
/// the result or, when the app ended before that, at its next start.
class ScoreReward {
public:
    static void owe();
    /// Pays what is owed, and answers how much that was.
    static int pay();

    /// For a score that is the best so far, or falls short of that one.
    static int of(int score, int best, int base);
};
