#pragma once
#include <string>

/// The summer's offer: diamonds at one price, more of them on each further day.
struct SummerActivityContent {
    std::string summerDollarStartTime, summerDollarEndTime;  ///< a date, a blank and a time
    int summerTodayCanBuy = 0;                               ///< 1: today's is still to be had
    int summerDollarBuyDays = 0;                             ///< days on which it was bought
    int summerDollarDiamondToday = 0, summerDollarAddNum = 0, summerDollarMaxDiamond = 0;
};
