#pragma once
#include <chrono>
#include <optional>
#include <string>
#include <string_view>

/// A day as the player's language writes it: "Dec 24", "24 дек", "12月24日". Nothing when there is none.
std::string dayText(std::optional<std::chrono::sys_seconds> day);
/// The same of what a server writes: "2025-12-24", or "2025-12-24 10:30:00".
std::string dayText(std::string_view date);
/// From one such day to another.
std::string daysText(std::string_view first, std::string_view last);
