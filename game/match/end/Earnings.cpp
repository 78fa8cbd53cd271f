#include "game/match/end/Earnings.h"

#include <algorithm>

#include "game/core/mode/ModeRules.h"
#include "game/match/end/Outcome.h"

/// The first five places in a timed room get more than the others.
static int ofPlace(int place) {
    constexpr std::array coins{80, 60, 40, 30, 20};
    constexpr int forTheOthers = 10;
    return place >= 1 && place <= std::ssize(coins) ? coins[static_cast<std::size_t>(place - 1)] : forTheOthers;
}

/// Players with more kills get more of their team's reward.
static int inTeam(const Outcome& match) {
    constexpr int ofWinners = 65, ofLosers = 35, ofEachPlace = 5, ofBest = 10;
    return (match.hasWon() ? ofWinners : ofLosers) - ofEachPlace * match.placeInTeam() +
           (match.isBestOfTeam() ? ofBest : 0);
}

int Earnings::coins(const Outcome& match) {
    const ModeRules& mode = ModeRules::of(match.plan.mode);
    if (mode.ranksKills) return ofPlace(match.own.rank);
    return mode.hasTeams && !mode.isRanked ? inTeam(match) : 0;
}

int Earnings::pointsOfPlace(int place) { return std::max(22 - 2 * place, 0); }
int Earnings::pointsOfKills(int kills) { return std::min(kills, 10); }

int Earnings::points(const Outcome& match) {
    const ModeRules& mode = ModeRules::of(match.plan.mode);
    if (mode.ranksKills) return pointsOfPlace(match.own.rank);
    return mode.hasTeams && !mode.isRanked ? (match.hasWon() ? pointsOfVictory : 0) + pointsOfKills(match.own.killed)
                                           : 0;
}
