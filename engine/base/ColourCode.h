#pragma once
#include <optional>
#include <string_view>

#include "engine/base/Colour.h"

/// A colour code at the beginning of a label's text, "[ff0000]" or "[ff000080]". `length` is 0 when there is no code;
/// `colour` is empty for "[-]", which ends the last colour.
struct ColourCode {
    std::size_t length = 0;
    std::optional<Colour> colour{};
};

ColourCode colourCode(std::string_view text);
