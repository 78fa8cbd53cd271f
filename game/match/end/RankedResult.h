#pragma once
#include "engine/object/Routine.h"
#include "game/core/Singleton.h"

struct QualifyingSettlement;

/// What a ranked match came to. The server may still count when it is asked first, so it is asked three times, until
/// the score has changed.
class RankedResult : public Singleton<RankedResult> {
public:
    /// Ends as soon as the result is known, or when nothing can come any more.
    Routine settle();

    bool isKnown = false;
    int scoreBefore = 0, score = 0;
    int money = 0;  ///< coins that the match brought

    /// The own side has beaten more than the other.
    static bool hasWon();

private:
    Routine ask(int number);
    static void take(const QualifyingSettlement& reply);

    int open_ = 0;         // questions that may still be answered
    bool isLast_ = false;  // the last one was asked: whatever is said now counts
};
