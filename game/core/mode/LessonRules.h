#pragma once
#include <optional>

#include "game/core/mode/MatchPlan.h"

/// How a newcomer's lessons differ from other matches, one row for each, as `ModeRules` does it for the modes.
struct LessonRules {
    Lesson lesson;
    bool isStill = false;         ///< the camera stays where it is
    bool waitsForChoice = false;  ///< at home nobody moves until the player has chosen a first skill
    bool plansOffers = false;     ///< the first offers are always the same
    float clumsiness = 1;         ///< at home, bots miss by so many times as much, and for so many times as long
    int lastLevel = 0;            ///< reaching this level wins the match; 0: no level does
    bool isOnce = false;          ///< no way back after a fall, and no "again"
    std::optional<int> coins;     ///< paid whatever the player has reached

    bool isWonAt(int level) const { return lastLevel > 0 && level >= lastLevel; }

    /// The rules of the running match, or else of the last one.
    static const LessonRules& now() { return of(MatchPlan::now().lesson); }
    static const LessonRules& of(Lesson lesson);
};
