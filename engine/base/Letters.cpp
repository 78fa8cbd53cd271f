#include "engine/base/Letters.h"

#include <algorithm>

static bool continues(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) == 0x80; }

std::size_t letterCount(std::string_view text) {
    return static_cast<std::size_t>(std::ranges::count_if(text, [](char byte) { return !continues(byte); }));
}

std::size_t letterBefore(std::string_view text, std::size_t at) {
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
