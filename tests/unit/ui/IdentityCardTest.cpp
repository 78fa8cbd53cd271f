/*
 * Checks which strings IsIdentityCard accepts as identity numbers and which IsDate accepts as
 * dates, each by a list of good and bad examples.
 */
#include "game/news/IdentityCard.h"

#include <gtest/gtest.h>

using namespace IdentityCard;

TEST(IdentityCardTest, NumbersHaveABirthdayAndACheckDigit) {
    for (const char* good : {"11010519491231002X", "440524188001010014", "110105491231002"})
        EXPECT_TRUE(IsIdentityCard(good)) << good;
    // Two-digit years count from 1900: 000229 is 29 February 1900, a day that never was, although
    // 2000 had one.
    for (const char* bad : {"11010519491231002x", "110105194912310021", "110105200102290029", "110105490631002",
                            "110105000229002", "1101051949123100", "A1010519491231002X", ""})
        EXPECT_FALSE(IsIdentityCard(bad)) << bad;
}

TEST(IdentityCardTest, DatesMustExistInTheCalendar) {
    for (const char* good : {"20000229", "2001-2-28", "2001.02.28", "2001/12/31", "1800_1_1"})
        EXPECT_TRUE(IsDate(good)) << good;
    for (const char* bad :
         {"20010229", "19000229", "17991231", "20011301", "2001-2-29", "2001", "20010228 ", "2001--2-3"})
        EXPECT_FALSE(IsDate(bad)) << bad;
}
