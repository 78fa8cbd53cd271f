#pragma once
#include <string_view>

/// Numbers of Chinese identity cards: 18 characters with a check digit, or the 15 digits of older ones.
namespace IdentityCard {
bool IsIdentityCard(std::string_view number);
/// A day of the calendar from the year 1800 on, as "20010228", "2001-2-28" or "2001.02.28".
bool IsDate(std::string_view text);
}  // namespace IdentityCard
