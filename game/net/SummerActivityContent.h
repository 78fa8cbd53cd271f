#pragma once
#include <string>

/// The summer's offers, as the profile sync would send them. Times are texts: a date, a space and a time.
struct SummerActivityContent {
    // Diamonds at a fixed price, with more of them each day
    std::string summerDollarStartTime, summerDollarEndTime;
    int summerDollarOpen = 0;
    int summerDollarAddNum = 0, summerDollarMaxDiamond = 0;
    int summerTodayCanBuy = 0;    ///< 1: today's offer is still available
    int summerDollarBuyDays = 0;  ///< days on which the player bought it
    int summerDollarDiamondToday = 0;

    // Double diamonds for the first purchase of each product
    std::string summerDoubleStartTime, summerDoubleEndTime;
    int summerDoubleOpen = 0;
    int userDiamondStalls = 0;                  ///< number of products
    int userDiamondDouble = 0;                  ///< the products already bought this way, one bit for each
    std::string summerUserDiamondDoubleRecord;  ///< the same as text, one digit for each

    // Four heroes sold for money
    std::string summerHeroStartTime, summerHeroEndTime;
    int summerHeroOpen = 0;

    // Kept for others: the game itself calls none of these
    void ParserDoubleRecord();
    void ChangeRecord(int value, int index);
    static std::string ReverseStr(std::string_view text) { return {text.rbegin(), text.rend()}; }
};
