/*
 * Overwrites what three singletons hold with fixed configurations and a player's progress, so that
 * the screens built on them have something to show. Each list is replaced or emptied before it is
 * filled, so a second call gives the same state and not longer lists.
 */
#pragma once
#include "game/activities/ChristmasLogin.h"
#include "game/activities/NianShouDataManager.h"
#include "game/activities/SevenLogin.h"

/// Fills the newcomer's week, Christmas and the hunt for the beast with gifts, as replies of the server do.
inline void openGifts() {
    SevenLogin& week = *SevenLogin::Instance();
    // Starts from an empty list even if one was there, since the rows below are numbered from its
    // size: the first gets "1", the last "7".
    week.sevenloginAwardConfig.emplace();
    // The type of the list is deduced from the first row, which is why only that one names
    // std::array. An empty text means that the day does not give this kind.
    for (const auto& [type, coins, diamonds, hero, eggCoins] : {std::array{"4", "", "", "", "5"},
                                                                {"3", "", "", "15", ""},
                                                                {"1", "300", "", "", ""},
                                                                {"2", "", "20", "", ""},
                                                                {"1", "500", "", "", ""},
                                                                {"2", "", "40", "", ""},
                                                                {"3", "", "", "16", ""}})
        week.sevenloginAwardConfig->push_back(
            {std::to_string(week.sevenloginAwardConfig->size() + 1), type, coins, diamonds, hero, eggCoins});
    week.userSevenLoginCount = 4;
    week.userSevenDrawLoginCount = 2;
    // One digit for each of the seven days. The two ones must agree with the count of 2 above.
    week.userSevenDrawRecord = "1100000";

    constexpr int days = 20, today = 10;
    ChristmasLogin& christmas = *ChristmasLogin::Instance();
    ChristmasActivityData player{.saleActiveUser = ChristmasActivityData::SaleActiveUser()};
    player.saleActiveUser->loginCount = player.saleActiveUser->diffDays = today;
    christmas.mEveryDayLoginAwardConfig.clear();
    for (int day = 1; day <= days; ++day) {
        // Days 5, 10, 15 and 20 get kind 2, the others kind 1.
        christmas.mEveryDayLoginAwardConfig.push_back(
            {"2025-12-" + std::to_string(day), day % 5 ? 1 : 2, 100 + day, 0, day});
        player.everyDayLoginLog.emplace_back().diffDays = day;
        // Days 1 to 9 are marked as received, while day 10, which is today, and later ones are
        // not.
        player.everyDayLoginLog.back().receive = day < today;
    }
    // With 10 logins the totals of 3 and 10 are reached and that of 18 is not, so both cases
    // occur.
    christmas.mTotalLoginAwardConfig = {{3, 1, 800, 0}, {10, 2, 80, 0}, {18, 3, 0, 204}};
    christmas.mChristmasActivityStartTime = "2025-12-01";
    christmas.mChristmasActivityEndTime = "2025-12-20";
    christmas.ChristmasRecvData = player;

    NianShouDataManager::Instance()->activityData =
        DragonActivity{1, 1, "2026-02-16", "2026-02-23", "2026-02-16", "2026-02-25"};
    NianShouDataManager::Instance()->progress = {12, 2'640'012, "101,102", 48'210};
}
