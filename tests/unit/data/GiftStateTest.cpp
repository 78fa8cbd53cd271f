/*
 * Checks when gifts of two festivals are due and how server dates are read. The tests write server
 * data straight into the managers' public fields, where a reply would otherwise put it, and then
 * ask the managers for their verdict. The managers are fetched after a Game has been made and keep
 * what was written, so a new case has to replace the old data.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "game/activities/ChristmasLogin.h"
#include "game/activities/NianShouDataManager.h"
#include "game/core/TimeHelper.h"

namespace {

/// What the server reports on the tenth day, and whether the lobby then marks a waiting reward.
TEST(ChristmasLoginTest, AMarkSaysThatARewardWaits) {
    const Game game;
    ChristmasLogin& login = *ChristmasLogin::Instance();
    EXPECT_FALSE(login.CheckIsHaveReward()) << "nobody has asked yet";
    constexpr int today = 10, taken = 1;
    struct Case {
        std::string_view what;
        std::vector<std::pair<int, int>> days;    // each day, and whether its box was taken
        std::vector<std::pair<int, int>> totals;  // each number of days, and whether its reward was taken
        int came;
        bool waits;
    };
    // Only today's box sets the mark: day 9 was missed and day 11 is still to come, so neither
    // counts. A reward for a number of days waits once that many logins are reached, and a total
    // that the server leaves out counts as not taken.
    const Case cases[]{
        {"today's box", {{9, taken}, {today, 0}}, {}, 2, true},
        {"a day that was missed, and one to come", {{9, 0}, {today, taken}, {11, 0}}, {}, 2, false},
        {"enough days", {{today, taken}}, {{3, 0}}, 3, true},
        {"too few of them", {{today, taken}}, {{3, 0}}, 2, false},
        {"what they bring was taken", {{today, taken}}, {{3, taken}}, 3, false},
        {"the server says nothing of it", {{today, taken}}, {}, 3, true},
    };
    // The one configured reward asks for three days, which is why 3 logins suffice below and 2 do
    // not.
    login.mTotalLoginAwardConfig = {{3, 1, 800, 0}};
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        // A fresh record for each case keeps the logs of the previous one out. The user part is
        // optional and must be filled before its fields are set.
        ChristmasActivityData told{.saleActiveUser = ChristmasActivityData::SaleActiveUser()};
        told.saleActiveUser->diffDays = today;
        told.saleActiveUser->loginCount = one.came;
        for (const auto& [day, receive] : one.days) {
            told.everyDayLoginLog.emplace_back().diffDays = day;
            told.everyDayLoginLog.back().receive = receive;
        }
        for (const auto& [total, receive] : one.totals) {
            told.totalLoginLog.emplace_back().totalDays = total;
            told.totalLoginLog.back().receive = receive;
        }
        login.ChristmasRecvData = told;
        EXPECT_EQ(login.CheckIsHaveReward(), one.waits);
    }
}

TEST(NianShouDataManagerTest, RewardsAreSortedAndTheHuntIsOverAfterBothPhases) {
    const Game game;
    NianShouDataManager& hunt = *NianShouDataManager::Instance();
    const auto& together = hunt.GetGlobalRewardDatas();
    ASSERT_GE(together.size(), 5u) << "a chest for each";
    // Both lists must ascend by the kills they ask for.
    for (const auto* rewards : {&together, &hunt.GetPersonRewardDatas()})
        EXPECT_TRUE(std::ranges::is_sorted(*rewards, {}, &NianShouRewardDicItem::killNum));
    EXPECT_EQ(NianShouDataManager::GetRewardMessage({.id = 7, .rewardStr = "401:100,402:5"}),
              "奖项ID:7  奖励：Coins*100 Diamonds*5 ");

    // Personal rewards are measured against localProcess alone: 5 kills reach a goal of 5 but not
    // 6, whatever the million of globalProcess says. Received ids are compared whole, so 1 is not
    // found in 12 or 101.
    hunt.progress = {.localProcess = 5, .globalProcess = 1'000'000, .rewardIds = "12,101"};
    EXPECT_TRUE(hunt.isAchieved({.killNum = 5, .type = NianShouDataManager::PERSON_REWARD_TYPE}));
    EXPECT_FALSE(hunt.isAchieved({.killNum = 6, .type = NianShouDataManager::PERSON_REWARD_TYPE}));
    EXPECT_TRUE(hunt.isReceived({.id = 12}));
    EXPECT_FALSE(hunt.isReceived({.id = 1})) << "though another begins with it";

    EXPECT_TRUE(hunt.isAbsoluteEnd());
    // Either phase keeps the hunt open while its flag is 1. A flag of 2 does not count as running,
    // so with no rewards phase the hunt is over, as it is before any activity data has come.
    for (const auto& [kills, rewards, isOver] : {std::tuple{1, 0, false}, {0, 1, false}, {2, 0, true}}) {
        hunt.activityData = DragonActivity{.activityIsActive = kills, .rewardIsActive = rewards};
        EXPECT_EQ(hunt.isAbsoluteEnd(), isOver);
    }
}

TEST(DateTest, ServersWriteDatesWithAndWithoutATime) {
    constexpr std::chrono::sys_days day(std::chrono::year(2025) / 12 / 3);
    EXPECT_EQ(TimeHelper::dateOf("2025-12-03"), day);
    // One second less than a day is 23:59:59. A month of 13 or an hour without minutes yields no
    // date at all.
    EXPECT_EQ(TimeHelper::dateOf("2025-12-03 23:59:59"), day + std::chrono::seconds(TimeHelper::day - 1));
    for (const char* none : {"", "soon", "2025-13-01", "2025-12-03 23"}) EXPECT_FALSE(TimeHelper::dateOf(none)) << none;
}

}  // namespace
