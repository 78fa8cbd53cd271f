/*
 * Works on plain texts: `ChangeLine` marks become line breaks in a copy, leaving the buffer
 * untouched, and long texts are cut into pieces.
 */
#include "game/core/StringBuffer.h"

std::string StringBuffer::getMessageOfReplaceLine() const {
    std::string lines = text_;
    for (auto at = lines.find(ChangeLine); at != std::string::npos; at = lines.find(ChangeLine, at))
        lines.replace(at, ChangeLine.size(), "\r\n");
    return lines;
}

std::vector<std::string> StringBuffer::getStringLst(std::string_view text) {
    constexpr std::size_t length = 40;
    std::vector<std::string> pieces;
    // Testing last gives an empty text one empty piece.
    do {
        pieces.emplace_back(text.substr(0, length));
        text.remove_prefix(pieces.back().size());
    } while (!text.empty());
    return pieces;
}
