/*
 * Walks through UTF-8 by telling the first byte of a letter from the bytes that continue it, which
 * is enough to count, step and cut without decoding. firstLetter does the decoding, and readable
 * uses it to drop control and direction marks before it breaks up the colour codes that remain. No
 * function here keeps any state.
 */
#include "engine/base/Letters.h"

#include <algorithm>

#include "engine/base/ColourCode.h"

static bool continues(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) == 0x80; }

std::size_t letterCount(std::string_view text) {
    return static_cast<std::size_t>(std::ranges::count_if(text, [](char byte) { return !continues(byte); }));
}

std::size_t letterBefore(std::string_view text, std::size_t at) {
    // Goes back at least one byte, then on over continuing bytes to the first byte of the letter;
    // at 0 it stays there.
    while (at > 0 && continues(text[--at]))
        ;
    return at;
}

std::size_t letterAfter(std::string_view text, std::size_t at) {
    if (at < text.size()) ++at;
    while (at < text.size() && continues(text[at])) ++at;
    return at;
}

std::string_view firstLetters(std::string_view text, std::size_t count) {
    std::size_t end = 0;
    while (count-- > 0 && end < text.size()) end = letterAfter(text, end);
    return text.substr(0, end);
}

std::pair<char32_t, std::size_t> firstLetter(std::string_view text) {
    constexpr char32_t unknown = 0xFFFD;
    const auto first = static_cast<unsigned char>(text[0]);
    if (first < 0x80) return {first, 1};
    const std::size_t length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    // No valid letter starts with 80 to C1 or above F4. The size is checked here so that the loop
    // below can't read past the end.
    if (first < 0xC2 || first > 0xF4 || text.size() < length) return {unknown, 1};
    // Keeps the value bits of the first byte. For C3 A9 the mask is 1F, which leaves 3; the next
    // byte makes it 3 << 6 | 29 = E9, an "é".
    char32_t code = first & (0x7Fu >> length);
    for (std::size_t i = 1; i < length; ++i) {
        if (!continues(text[i])) return {unknown, 1};
        code = code << 6 | (static_cast<unsigned char>(text[i]) & 0x3F);
    }
    return {code, length};
}

/// Whether a character ends the line or changes the direction of the text after it.
static bool steers(char32_t code) {
    constexpr std::pair<char32_t, char32_t> marks[]{
        {0, 0x1F}, {0x7F, 0x9F}, {0x200E, 0x200F}, {0x2028, 0x202E}, {0x2066, 0x2069}};
    return std::ranges::any_of(marks, [code](const auto& some) { return code >= some.first && code <= some.second; });
}

std::string readable(std::string_view text) {
    const bool isPlain = std::ranges::all_of(text, [](char byte) { return byte >= ' ' && byte < 0x7F && byte != '['; });
    if (isPlain) return std::string(text);
    std::string letters;
    letters.reserve(text.size());
    while (!text.empty()) {
        const auto [code, length] = firstLetter(text);
        if (code == 0xFFFD)
            letters += "\uFFFD";
        else if (!steers(code))
            letters += text.substr(0, length);
        text.remove_prefix(length);
    }
    // Only now, as a mark that was left out may have stood within a colour code.
    for (std::size_t i = 0; i < letters.size(); ++i)
        if (colourCode(std::string_view(letters).substr(i)).length > 0) letters[i] = '(';
    return letters;
}

std::string readableName(std::string_view name) {
    constexpr std::size_t most = 20;
    // Cuts before cleaning, so marks that readable leaves out still count towards the twenty.
    const std::string_view shown = firstLetters(name, most);
    return readable(shown) + (shown.size() < name.size() ? "…" : "");
}
