#pragma once
#include <utility>

#include "game/core/text/Record.h"

namespace record {

/// A number that some servers send as a number and others as text.
template <class T>
struct Figure {
    T value{};
    operator T() const { return value; }
};

bool readFigure(const Json& json, double& value);
bool readFigure(const Json& json, std::int64_t& value);

template <class T>
bool read(const Json& json, Figure<T>& figure) {
    std::conditional_t<std::is_floating_point_v<T>, double, std::int64_t> wide = 0;
    if (!readFigure(json, wide)) return false;
    if constexpr (std::is_floating_point_v<T>) {
        if (std::abs(wide) > std::numeric_limits<T>::max()) return false;
    } else if (!std::in_range<T>(wide)) {
        return false;
    }
    figure.value = static_cast<T>(wide);
    return true;
}

}  // namespace record
