#pragma once
#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// Local time and UTC as texts and numbers.
namespace TimeHelper {
constexpr int day = 86400;           ///< seconds
constexpr std::int64_t hour = 3600;  ///< seconds
constexpr int day_vedio = 6;         ///< how many times of ad videos are remembered

/// The current time as "2026-03-01 12:00", local or UTC; the server's if the phone's clock was set ahead.
std::string getCurTimeString();
std::string getUtcTimeString();
/// Parses such a text, and what servers send: "2025-12-20" or "2025-12-20 10:30:00". Empty if it is none of these.
std::optional<std::chrono::sys_seconds> dateOf(std::string_view text);
/// The day of such a date, as it was sent.
inline std::string dayOf(std::string_view date) { return std::string(date.substr(0, date.find(' '))); }
std::string dottedDay(std::string_view date);  ///< "2025.12.20"
/// Its year, month and day in a form such as "{1}-{2}". Empty when there is no date.
std::string dateText(std::optional<std::chrono::sys_seconds> date, std::string_view form);
/// Whole hours by which local time is ahead of UTC.
std::int64_t getUtcHour();
std::int64_t getUtcSecond();

// Kept for others: the game itself calls none of these
/// Formats a Unix time in seconds as "2026-03-01 12:00".
std::string GetTime(std::string_view timeStamp);
/// Adds this time to the remembered times of ad videos, dropping the oldest if there are too many.
std::string getVedioTime(std::string_view utctime);
}  // namespace TimeHelper
