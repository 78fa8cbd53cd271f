#pragma once
#include <optional>
#include <string_view>

#include "engine/base/Colour.h"

/// A colour as labels read it at the beginning of a text, "[ff0000]" or "[ff000080]": how long it is (0: there is none),
/// and which one (none: "[-]", which ends the last).
struct ColourCode {
    std::size_t length = 0;
    std::optional<Colour> colour{};
};

ColourCode colourCode(std::string_view text);
