/*
 * Derives other forms of the collected text without changing it, and cuts long texts into pieces.
 */
#include "game/core/text/StringBuffer.h"

#include "engine/base/Letters.h"
#include "engine/base/Parse.h"

std::string StringBuffer::getMessageOfReplaceLine() const { return replaced(text_, ChangeLine, "\r\n"); }

std::string StringBuffer::getMessageOfNotChange() const { return replaced(text_, ChangeLine, ""); }

std::vector<std::string> StringBuffer::getStringLst(std::string_view text) {
    constexpr std::size_t length = 40;
    std::vector<std::string> pieces;
    // Runs at least once, so an empty text gives one empty piece.
    do {
        pieces.emplace_back(firstLetters(text, length));
        text.remove_prefix(pieces.back().size());
    } while (!text.empty());
    return pieces;
}
