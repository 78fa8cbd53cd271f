/*
 * Judges a finished match by the rows and kill totals saved in its outcome.
 */
#include "game/match/end/Outcome.h"

#include <algorithm>

#include "game/core/mode/ModeRules.h"
#include "game/match/end/Scorebook.h"

const Outcome& Outcome::last() { return Scorebook::shared().last(); }

bool Outcome::hasWon() const {
    return myAllKills > enemyAllKills || (myAllKills == enemyAllKills && !ModeRules::of(plan.mode).isRanked);
}

int Outcome::placeInTeam() const {
    // A copy, as sorting must not reorder the outcome. Ties keep their order: kills of 7, 5, 5
    // give places 1, 2, 3.
    auto team = myScoreData;
    std::ranges::stable_sort(team, std::greater(), &ScoreData::killed);
    const auto me = std::ranges::find(team, own.eid, &ScoreData::eid);
    return me == team.end() ? 0 : static_cast<int>(me - team.begin()) + 1;
}
