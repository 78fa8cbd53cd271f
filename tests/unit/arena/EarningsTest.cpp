#include "game/match/end/Earnings.h"

#include <gtest/gtest.h>

#include "game/match/end/Outcome.h"

namespace {

ScoreData hero(int eid, int kills, int rank = 100) { return {.eid = eid, .rank = rank, .killed = kills}; }

Outcome timed(int place) { return {.plan = {.mode = eOneLimited}, .own = hero(1, 0, place)}; }

/// A player with these kills, a friend, and rivals with as many kills together.
Outcome sides(int own, int friends, int rivals) {
    return {.plan = {.mode = e5V5Limited},
            .own = hero(1, own),
            .side = {hero(2, friends), hero(1, own)},
            .kills = own + friends,
            .rivalKills = rivals};
}

TEST(Earnings, DependOnHowTheMatchEnded) {
    struct Case {
        const char* what;
        Outcome match;
        int coins, points;
    };
    for (const Case& one : {Case{"the first of a timed room", timed(1), 80, 20},
                            {"the fifth", timed(5), 20, 12},
                            {"the eleventh", timed(11), 10, 0},
                            {"nobody knows the place", timed(100), 10, 0},
                            {"the best of the winners", sides(7, 2, 3), 70, 17},
                            {"the second of the winners", sides(2, 7, 3), 55, 12},
                            {"as many kills as the friend", sides(3, 3, 3), 55, 13},
                            {"the best of the losers", sides(12, 0, 13), 40, 10}}) {
        EXPECT_EQ(Earnings::coins(one.match), one.coins) << one.what;
        EXPECT_EQ(Earnings::points(one.match), one.points) << one.what;
    }
}

}  // namespace
