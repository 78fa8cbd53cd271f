#pragma once
#include <string_view>

#include "engine/base/Parse.h"

/// The number that the server uses to compare versions: 1.4.5 becomes 145. None when the text is no version.
inline std::optional<int> versionNumber(std::string_view version) {
    int number = 0;
    return parse(replaced(version, ".", ""), number) ? std::optional(number) : std::nullopt;
}
