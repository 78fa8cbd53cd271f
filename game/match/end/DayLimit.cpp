/*
 * Mirrors the server's count of a day's coins and cuts rewards to what is left. A new day clears
 * the numbers, and a fetch or a settled match fills them again.
 */
#include "game/match/end/DayLimit.h"

#include <algorithm>

#include "game/core/Day.h"
#include "game/core/SingletonMade.h"
#include "game/net/Ask.h"
#include "game/platform/GamePurchaseManager.h"

template class Singleton<DayLimit>;

void DayLimit::onStart() {
    Day::Instance()->begun.add(*this, &DayLimit::begin);
    GamePurchaseManager::shared().paid.add(*this, [](const Purchase& bought) {
        if (bought.productId == "break_through_card") fetch();  // it raises the limit
    });
}

void DayLimit::begin() {
    ++day_;
    RewardMax = TodayTotalReward = 0;
    OverLimit = false;
}

void DayLimit::take(const GameLimitData& told, int day) {
    // A question sent on day 3 and answered on day 4 is dropped, or yesterday's coins would count
    // against the new day.
    if (day != day_) return;
    RewardMax = told.coinLimit;
    TodayTotalReward = told.coinDayNum;
    OverLimit = told.upperLimit || isOverLimit();
}

Later<Answer<GameLimitData>> DayLimit::fetch() {
    return ask<GameLimitData>(NetConfig::HttpTaskType_Limit_OVER, OfPlayer(),
                              [day = Instance()->day_](const GameLimitData& told) { Instance()->take(told, day); });
}

int DayLimit::allowed(int coins) const {
    // With a limit of 500 and 480 already earned, 50 coins become 20. Past the limit the result is
    // 0, not negative.
    const bool isLimited = RewardMax > 0 && TodayTotalReward > 0;
    return std::max(isLimited ? std::min(coins, RewardMax - TodayTotalReward) : coins, 0);
}
