/*
 * Checks what a finished match pays in coins and points, and when it counts as won. Small builders
 * fill in just the fields of an Outcome that one kind of match needs, and a table runs both
 * functions of Earnings over the results. No game has to run for this.
 */
#include "game/match/end/Earnings.h"

#include <gtest/gtest.h>

#include "game/match/end/Outcome.h"

namespace {

// The default rank of 100 is also what the table uses for a place that nobody knows.
ScoreData hero(int eid, int kills, int rank = 100) { return {.eid = eid, .rank = rank, .killed = kills}; }

Outcome timed(int place) { return {.plan = {.mode = eOneLimited}, .own = hero(1, 0, place)}; }
Outcome royale(int place, int kills) { return {.plan = {.mode = eBattleRoyale}, .own = hero(1, kills, place)}; }
Outcome grown(EModeType mode, int level, bool isOnline = true) {
    return {.plan = {.mode = mode, .isOnline = isOnline}, .level = level};
}
Outcome guided(int level) { return {.plan = {.lesson = Lesson::guided}, .level = level}; }

/// A player with these kills, a friend, and rivals with as many kills together.
Outcome sides(int own, int friends, int rivals, EModeType mode = e5V5Limited) {
    // The player stands second in the team's list, so being first there cannot pass for being the
    // best. The entry has the same eid and kills as own.
    return {.plan = {.mode = mode},
            .own = hero(1, own),
            .myScoreData = {hero(2, friends), hero(1, own)},
            .myAllKills = own + friends,
            .enemyAllKills = rivals};
}

TEST(Earnings, DependOnHowTheMatchEnded) {
    struct Case {
        const char* what;
        Outcome match;
        int coins, points;
    };
    // Naming the first Case is enough to give the list its type. In the team rows the sums decide
    // who wins: sides(2, 7, 3) wins by 9 to 3, but pays less than sides(7, 2, 3), as the friend
    // has more kills.
    for (const Case& one : {Case{"the first of a timed room", timed(1), 80, 20},
                            {"the fifth", timed(5), 20, 12},
                            {"the eleventh", timed(11), 10, 0},
                            {"nobody knows the place", timed(100), 10, 0},
                            {"the best of the winners", sides(7, 2, 3), 70, 17},
                            {"the second of the winners", sides(2, 7, 3), 55, 12},
                            {"as many kills as the friend", sides(3, 3, 3), 55, 13},
                            {"the best of the losers", sides(12, 0, 13), 40, 10},
                            {"a ranked match, which the server pays", sides(7, 2, 3, eQualifying), 0, 0},
                            {"the last one standing", royale(1, 3), 60, 13},
                            {"the tenth", royale(10, 0), 5, 1},
                            {"the eleventh, who fought", royale(11, 14), 0, 14},
                            {"a fall at once, at home", grown(eOneUnlimited, 1, false), 0, 0},
                            {"level 11 at home", grown(eOneUnlimited, 11, false), 30, 0},
                            {"level 12 at home", grown(eOneUnlimited, 12, false), 32, 0},
                            {"level 11 in an open room", grown(eOneUnlimitedRoomNew, 11), 40, 0},
                            {"level 12 in an open room", grown(eOneUnlimitedRoomNew, 12), 43, 0},
                            {"level 12 in a party", grown(eTeamLimited, 12), 32, 0},
                            {"a newcomer's first match", guided(4), 20, 0}}) {
        // A failure does not end the loop, so one run names each wrong row.
        EXPECT_EQ(Earnings::coins(one.match), one.coins) << one.what;
        EXPECT_EQ(Earnings::points(one.match), one.points) << one.what;
    }
}

TEST(Outcome, ATieIsAVictoryForBothTeamsButForNeitherInARankedMatch) {
    // One and one make two, as many as the rivals have.
    EXPECT_TRUE(sides(1, 1, 2).hasWon());
    EXPECT_FALSE(sides(1, 1, 2, eQualifying).hasWon());
    EXPECT_TRUE(sides(2, 1, 2, eQualifying).hasWon());
}

}  // namespace
