#pragma once
#include <string>

/// The summer's offers, as the profile sync would bring them. Texts of time are a date, a blank and a time.
struct SummerActivityContent {
    // Diamonds at one price, more of them on each further day
    std::string summerDollarStartTime, summerDollarEndTime;
    int summerDollarOpen = 0;
    int summerDollarAddNum = 0, summerDollarMaxDiamond = 0;
    int summerTodayCanBuy = 0;    ///< 1: today's is still to be had
    int summerDollarBuyDays = 0;  ///< days on which it was bought
    int summerDollarDiamondToday = 0;

    // Twice the diamonds for the first purchase of each product
    std::string summerDoubleStartTime, summerDoubleEndTime;
    int summerDoubleOpen = 0;
    int userDiamondStalls = 0;                  ///< so many products
    int userDiamondDouble = 0;                  ///< a bit for each that was bought so
    std::string summerUserDiamondDoubleRecord;  ///< the same as text, a digit for each

    // Four heroes for money
    std::string summerHeroStartTime, summerHeroEndTime;
    int summerHeroOpen = 0;

    void ParserDoubleRecord();
    void ChangeRecord(int value, int index);
    static std::string ReverseStr(std::string_view text) { return {text.rbegin(), text.rend()}; }
};
