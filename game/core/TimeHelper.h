#pragma once
#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// Local and universal time as texts and numbers.
namespace TimeHelper {
constexpr int day = 86400;           ///< seconds
constexpr std::int64_t hour = 3600;  ///< seconds
constexpr int day_vedio = 6;         ///< times of ad videos that are remembered

/// Now, as "2026-03-01 12:00", by the clock on the wall or that of the whole world.
std::string getCurTimeString();
std::string getUtcTimeString();
/// What such a text means; none when it is no moment.
std::optional<std::chrono::sys_seconds> momentOf(const std::string& text);
/// The same of what a server writes: "2025-12-20", or "2025-12-20 10:30:00".
std::optional<std::chrono::sys_seconds> dateOf(std::string_view text);
/// A Unix time in seconds, as "2026-03-01 12:00".
std::string GetTime(std::string_view timeStamp);
/// Whole hours by which local time is ahead of UTC.
std::int64_t getUtcHour();
std::int64_t getUtcSecond();
/// The remembered times of ad videos, without the oldest if there are too many, and this one.
std::string getVedioTime(std::string_view utctime);
}  // namespace TimeHelper
