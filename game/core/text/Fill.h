#pragma once
#include <fmt/core.h>

#include <cstdint>
#include <string>
#include <string_view>

std::string filled(std::string_view text, fmt::format_args values);

/// Replaces the placeholders {0}, {1} in a text by values. A text that cannot be filled is returned unchanged.
template <class... Values>
std::string filled(std::string_view text, const Values&... values) {
    return filled(text, fmt::format_args(fmt::make_format_args(values...)));
}

/// Formats a duration: `timeText(90061, "{H:02}h:{m:02}m:{s:02}s")` is "25h:01m:01s". d, h, m and s are its days,
/// hours, minutes and seconds; H and M are the total hours and minutes.
std::string timeText(std::int64_t seconds, std::string_view form);
/// How long an offer still lasts, in two or three units: "2d:3h", "5h:7m:9s".
std::string GetDountDown(std::int64_t seconds);
