/*
 * Checks the form of identity card numbers and dates by calculation alone, without any lookup.
 * IsIdentityCard cuts the birthday out of the number, lets IsDate judge it, and for the long form
 * also compares the check character.
 */
#include "game/news/IdentityCard.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <chrono>
#include <string>

static bool isNumber(std::string_view text) {
    return !text.empty() && std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; });
}

// Expects text that isNumber has accepted. Callers pass at most four digits, so the value cannot
// overflow.
static unsigned valueOf(std::string_view digits) {
    unsigned value = 0;
    std::from_chars(digits.data(), digits.data() + digits.size(), value);
    return value;
}

bool IdentityCard::IsDate(std::string_view text) {
    using namespace std::chrono;
    constexpr std::size_t yearDigits = 4;
    const auto pastSeparator = [](std::string_view rest) {
        const bool isThere = !rest.empty() && std::string_view("-/._").find(rest[0]) != std::string_view::npos;
        return rest.substr(isThere ? 1 : 0);
    };
    const std::string_view year = text.substr(0, yearDigits);
    if (year.size() < yearDigits || !isNumber(year) || valueOf(year) < 1800) return false;
    const std::string_view rest = pastSeparator(text.substr(yearDigits));
    // Tries a month of one digit, then of two. For "20010228" the month "0" would leave "228", too
    // long for a day, so the second round reads "02" and "28".
    for (const std::size_t monthDigits : {1, 2}) {
        const std::string_view inMonth = rest.substr(0, monthDigits);
        const std::string_view inDay = pastSeparator(rest.substr(inMonth.size()));
        if (inMonth.size() < monthDigits || inDay.size() > 2 || !isNumber(inMonth) || !isNumber(inDay)) continue;
        const year_month_day date(std::chrono::year(static_cast<int>(valueOf(year))), month(valueOf(inMonth)),
                                  day(valueOf(inDay)));
        // Rejects days that the calendar lacks: 29 February passes for 2000 but not for 2001.
        if (date.ok()) return true;
    }
    return false;
}

bool IdentityCard::IsIdentityCard(std::string_view number) {
    constexpr std::size_t oldDigits = 15, digits = 17;
    constexpr std::array<unsigned, digits> weights{7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2};
    constexpr std::string_view checks = "10X98765432";
    // The short form has a year of two digits, so "19" is put in front: "800229" becomes
    // "19800229".
    if (number.size() == oldDigits) return isNumber(number) && IsDate("19" + std::string(number.substr(6, 6)));
    if (number.size() != digits + 1 || !isNumber(number.substr(0, digits)) || !IsDate(number.substr(6, 8)))
        return false;
    unsigned sum = 0;
    for (std::size_t i = 0; i < digits; ++i) sum += weights.at(i) * valueOf(number.substr(i, 1));
    // The remainder picks the expected character: a sum of 167 leaves 2 when divided by 11, and
    // checks[2] is 'X'. A small 'x' does not match.
    return number.back() == checks[sum % checks.size()];
}
