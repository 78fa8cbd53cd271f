#pragma once
#include <string_view>

#include "engine/base/Parse.h"

/// A version as the server's news compare it, without its dots: 1.4.5 is 145. None when that is no number.
inline std::optional<int> versionNumber(std::string_view version) {
    int number = 0;
    return parse(replaced(version, ".", ""), number) ? std::optional(number) : std::nullopt;
}
