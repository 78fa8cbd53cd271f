#include "game/core/text/readingTime.h"

#include "engine/base/ColourCode.h"
#include "engine/base/Letters.h"

/// Letters are read several at a time. A sign of Japanese or Korean is a syllable, and a Chinese one a word.
static float timeFor(char32_t sign) {
    constexpr char32_t kana = 0x3040, chinese = 0x3400, korean = 0xAC00;  // where they begin
    constexpr float letters = 15, syllables = 8, words = 5;               // read in a second
    return 1 / (sign < kana ? letters : sign < chinese || sign >= korean ? syllables : words);
}

float readingTime(std::string_view text) {
    float seconds = 1;  // to notice it
    while (!text.empty()) {
        const auto [sign, length] = firstLetter(text);
        const std::size_t colour = colourCode(text).length;
        if (colour == 0) seconds += timeFor(sign);
        text.remove_prefix(std::max(colour, length));
    }
    return seconds;
}
