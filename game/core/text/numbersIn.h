#pragma once
#include <vector>

#include "engine/base/Parse.h"

/// The numbers in a list such as "10,30"; anything else in it is skipped.
inline std::vector<int> numbersIn(std::string_view list) {
    std::vector<int> numbers;
    for (const std::string_view one : split(list, ','))
        if (int number = 0; parse(trimmed(one), number)) numbers.push_back(number);
    return numbers;
}
