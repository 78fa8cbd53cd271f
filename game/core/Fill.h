#pragma once
#include <fmt/core.h>

#include <string>
#include <string_view>

std::string filled(std::string_view text, fmt::format_args values);

/// A text with its places {0}, {1} filled by values, numbers or texts. One that cannot be filled stays as it is.
template <class... Values>
std::string filled(std::string_view text, const Values&... values) {
    return filled(text, fmt::format_args(fmt::make_format_args(values...)));
}
