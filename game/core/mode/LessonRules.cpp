/*
 * Finds a lesson's rules in a constant table, where fields left out mean ordinary play.
 */
#include "game/core/mode/LessonRules.h"

#include <algorithm>
#include <array>

static constexpr std::array rules{
    LessonRules{.lesson = Lesson::none},
    LessonRules{.lesson = Lesson::garden, .isStill = true},
    LessonRules{.lesson = Lesson::guided,
                .waitsForChoice = true,
                .plansOffers = true,
                .clumsiness = 3,
                .lastLevel = 10,
                .isOnce = true,
                .coins = 20},
    LessonRules{.lesson = Lesson::guidedOnline, .waitsForChoice = true, .plansOffers = true, .isOnce = true},
};

// The result is used without a check for a miss, so a new `Lesson` value needs its own row in
// `rules`.
const LessonRules& LessonRules::of(Lesson lesson) { return *std::ranges::find(rules, lesson, &LessonRules::lesson); }
