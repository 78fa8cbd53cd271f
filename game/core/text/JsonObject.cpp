#include "game/core/text/JsonObject.h"

#include <cctype>

std::string textOf(const Json& value) {
    std::string text = value.dump(-1, ' ', true, Json::error_handler_t::replace);
    for (std::size_t i = 0; i + 1 < text.size(); ++i) {
        if (text[i] != '\\') continue;
        // Skipping the escaped character keeps the second backslash of a pair from starting an
        // escape.
        ++i;
        if (text[i] != 'u') continue;
        for (const std::size_t end = i + 4; i < end;) {
            ++i;
            text[i] = static_cast<char>(std::toupper(static_cast<unsigned char>(text[i])));
        }
    }
    return text;
}
