#pragma once
#include "engine/object/Routine.h"
#include "game/match/end/Outcome.h"

struct QualifyingSettlement;

/// The result of a ranked match. The server may still be counting when it is first asked, so it is asked up to three
/// times, until the score has changed. `Outcome::paid` tells what it answered.
class RankedResult : public Singleton<RankedResult> {
public:
    /// Ends when the result is known, or when no answer can come any more.
    Routine settle();
    bool isKnown() const { return isKnown_; }

private:
    Routine ask(int number);
    static void take(const QualifyingSettlement& reply);

    int match_ = 0;  // its number
    Paid paid_;
    int open_ = 0;                           // requests that are not answered yet
    bool isKnown_ = false, isLast_ = false;  // the last request was sent: its answer is final
};
