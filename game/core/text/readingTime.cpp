#include "game/core/text/readingTime.h"

#include "engine/base/ColourCode.h"
#include "engine/base/Letters.h"

float readingTime(std::string_view text) {
    constexpr char32_t firstAsian = 0x2E80;  // from here on, a letter is a syllable or a word
    constexpr float noticing = 1, letter = 1 / 15.0f, asianLetter = 1 / 6.0f;
    float seconds = noticing;
    while (!text.empty()) {
        const auto [code, length] = firstLetter(text);
        const std::size_t colour = colourCode(text).length;
        if (colour == 0) seconds += code < firstAsian ? letter : asianLetter;
        text.remove_prefix(std::max(colour, length));
    }
    return seconds;
}
