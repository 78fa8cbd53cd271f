#pragma once
#include <chrono>
#include <optional>
#include <string>
#include <string_view>

/// A date in the player's language: "Dec 24", "24 дек", "12月24日". Empty when there is no date.
std::string dayText(std::optional<std::chrono::sys_seconds> day);
/// The same for a date from the server: "2025-12-24", or "2025-12-24 10:30:00". Anything else is shown as it came.
std::string dayText(std::string_view date);
/// The range between two such dates.
std::string daysText(std::string_view first, std::string_view last);
