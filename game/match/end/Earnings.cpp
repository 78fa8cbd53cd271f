/*
 * Works out coins, score bonuses and festival points by plain arithmetic on a finished match,
 * without keeping any state. The rules of the mode choose the formula, and their checks are
 * ordered: the first that applies decides, even if the mode has other traits too.
 */
#include "game/match/end/Earnings.h"

#include <algorithm>

#include "game/core/mode/ModeRules.h"
#include "game/match/end/Outcome.h"

/// The first places get more than the others.
template <std::size_t count>
static int ofPlace(int place, const std::array<int, count>& coins, int forTheOthers) {
    return place >= 1 && place <= std::ssize(coins) ? coins[static_cast<std::size_t>(place - 1)] : forTheOthers;
}
static int inTimedRoom(int place) { return ofPlace(place, std::array{80, 60, 40, 30, 20}, 10); }
static int inRoyale(int place) {
    // An unknown place of 0 is paid like the first, 60 coins. From place 11 on there is nothing.
    return ofPlace(std::max(place, 1), std::array{60, 50, 40, 35, 30, 25, 20, 15, 10, 5}, 0);
}

/// Players with more kills get more of their team's reward.
static int inTeam(const Outcome& match) {
    constexpr int ofWinners = 65, ofLosers = 35, ofEachPlace = 5, ofBest = 10;
    // The best of the winners in first place gets 65 - 5 + 10 = 70, and a loser in fifth place 35
    // - 25 = 10.
    return (match.hasWon() ? ofWinners : ofLosers) - ofEachPlace * match.placeInTeam() +
           (match.isBestOfTeam() ? ofBest : 0);
}

/// From a certain level on, each further one adds less. Open rooms pay more than parties and matches at home.
static int getPublicLevelReward(int level, bool isOpenRoom) {
    constexpr int slower = 12;
    if (level < 1) return 0;
    // Both formulas join without a jump: in an open room level 11 pays 40 and level 12 pays 43, at
    // home it is 30 and 32. Level 1 pays nothing.
    if (isOpenRoom) return level < slower ? 4 * level - 4 : 3 * level + 7;
    return level < slower ? 3 * level - 3 : 2 * level + 8;
}

static int ofHero(const Outcome& match) {
    const ModeRules& mode = ModeRules::of(match.plan.mode);
    // A lesson with a fixed reward goes before all rules of the mode.
    if (const auto fixed = LessonRules::of(match.plan.lesson).coins) return *fixed;
    if (mode.hasOneLife) return inRoyale(match.own.rank);
    if (mode.ranksKills) return inTimedRoom(match.own.rank);
    if (mode.hasTeams) return mode.isRanked ? 0 : inTeam(match);
    return mode.paysLevels ? getPublicLevelReward(match.level, match.plan.isOnline && !mode.isTimed) : 0;
}

// What was paid earlier for this match is taken off, but never more than the match is worth.
int Earnings::coins(const Outcome& match) { return std::max(ofHero(match) - match.paidBefore, 0); }

int Earnings::bonus(int score, int best, int base) {
    constexpr int good = 1000, great = 2000;
    // A score equal to the best counts in full, any other by its lead over the best. With a base
    // of 40, a best score of 1500 brings 40 and one of 2500 brings 80. A score below the best
    // gives a negative lead and no bonus.
    const int more = score == best ? best : score - best;
    if (more > great) return 2 * base;
    if (more > good && more < great) return base;
    return score != best && more > good / 2 && more < good ? base / 2 : 0;
}

// First place earns 20 points and each further one 2 fewer, so from place 11 on it is 0.
int Earnings::pointsOfPlace(int place) { return std::max(22 - 2 * place, 0); }
int Earnings::pointsOfKills(int kills) { return std::min(kills, 10); }
int Earnings::pointsInRoyale(int place, int kills) {
    constexpr int last = 11;  // this place and those after it earn nothing
    // Third place with 4 kills earns 8 + 4 = 12. An unknown place of 0 leaves the kills alone.
    return kills + (place > 0 ? std::max(last - place, 0) : 0);
}

int Earnings::points(const Outcome& match) {
    const ModeRules& mode = ModeRules::of(match.plan.mode);
    if (mode.ranksKills) return pointsOfPlace(match.own.rank);
    if (mode.hasOneLife) return pointsInRoyale(match.own.rank, match.own.killed);
    // A team match brings at most 20 points: 10 for the victory and up to 10 for kills.
    return mode.hasTeams && !mode.isRanked ? (match.hasWon() ? pointsOfVictory : 0) + pointsOfKills(match.own.killed)
                                           : 0;
}
