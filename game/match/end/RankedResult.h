#pragma once
#include "engine/object/Routine.h"
#include "game/core/Singleton.h"

struct QualifyingSettlement;

/// The result of a ranked match. The server may still be counting when it is first asked, so it is asked up to three
/// times, until the score has changed.
class RankedResult : public Singleton<RankedResult> {
public:
    /// Ends when the result is known, or when no answer can come any more.
    Routine settle();

    bool isKnown = false;
    int scoreBefore = 0, score = 0;
    int money = 0;  ///< coins that the match brought

    /// The player's side has more kills than the other.
    static bool hasWon();

private:
    Routine ask(int number);
    static void take(const QualifyingSettlement& reply);

    int open_ = 0;         // requests that are not answered yet
    bool isLast_ = false;  // the last request was sent: its answer is final
};
