#pragma once
#include <fmt/core.h>

#include <cstdint>
#include <string>
#include <string_view>

std::string filled(std::string_view text, fmt::format_args values);

/// A text with its places {0}, {1} filled by values, numbers or texts. One that cannot be filled stays as it is.
template <class... Values>
std::string filled(std::string_view text, const Values&... values) {
    return filled(text, fmt::format_args(fmt::make_format_args(values...)));
}

/// A span of time as a text: `timeText(90061, "{H:02}h:{m:02}m:{s:02}s")` is "25h:01m:01s". d, h, m and s are its days,
/// hours, minutes and seconds; H and M are all of its hours and minutes.
std::string timeText(std::int64_t seconds, std::string_view form);
/// How long an offer still lasts, in two figures or three: "2d:3h", "5h:7m:9s".
std::string GetDountDown(std::int64_t seconds);
