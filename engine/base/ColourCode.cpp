/*
 * Reads an optional bracketed hex colour from the front of a text and reports how many characters
 * it takes up.
 */
#include "engine/base/ColourCode.h"

#include "engine/base/Parse.h"

ColourCode colourCode(std::string_view text) {
    if (text.starts_with("[-]")) return {3};
    // "[rrggbbaa]" has ten characters, so a bracket further on cannot close a code.
    const std::size_t end = text.substr(0, 10).find(']');
    if (!text.starts_with('[') || end == std::string_view::npos) return {};
    const std::string_view digits = text.substr(1, end - 1);
    Colour colour;
    if (digits.find_first_not_of("0123456789abcdefABCDEF") != std::string_view::npos || !parse(digits, colour))
        return {};
    return {end + 1, colour};
}
