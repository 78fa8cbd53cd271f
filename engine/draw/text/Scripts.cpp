/*
 * Sorts characters by ranges of their Unicode numbers, without any state. TextLayout finds words
 * to be set whole with endOfWord, then asks mayBreak about neighbours. Set words arrive there as
 * 0x2060, which is no ideograph here, so no break is offered within them.
 */
#include "engine/draw/text/Scripts.h"

#include <string_view>

static bool isPlain(char32_t code) { return code < 0x80; }
static bool isLatin(char32_t code) { return (code >= 'a' && code <= 'z') || (code >= 'A' && code <= 'Z'); }

bool isDigit(char32_t code) { return code >= '0' && code <= '9'; }

bool isLetter(char32_t code) {
    const bool isWideMark =
        (code >= 0x3000 && code < 0x3040) || (code >= 0xFF00 && code < 0xFF21) || (code >= 0xFF5B && code < 0xFF66);
    // Curly quotes and dashes lie from 0x2000 to 0x206F; as letters, they would lend digits their
    // typeface.
    return isLatin(code) || (code >= 0xC0 && (code < 0x2000 || code >= 0x2070) && !isWideMark);
}

// Where lines end

/// Letters of scripts without blanks between words, where a line may end at nearly every letter. Korean has blanks.
static bool isIdeograph(char32_t code) {
    return (code >= 0x2E80 && code < 0xAC00) || (code >= 0xF900 && code < 0xFB00) || (code >= 0xFF00 && code < 0xFFF0);
}

static bool isIn(std::u32string_view marks, char32_t code) { return marks.find(code) != std::u32string_view::npos; }
static bool opens(char32_t code) { return isIn(U"「『（《〈【〔“‘([{", code); }
static bool closes(char32_t code) {
    return isIn(U"、。，．・：；？！」』）》〉】〕”’)]}!?,.:;…ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ％%", code);
}

bool endsClause(char32_t code) { return isIn(U"、。，；：！？…", code); }

static bool isHiragana(char32_t code) { return code >= 0x3040 && code < 0x30A0; }
bool isKana(char32_t code) { return code >= 0x3040 && code < 0x3100; }

/// A Japanese phrase ends with a mark or in hiragana; anywhere else, the line would end within a word.
static bool endsPhrase(char32_t before, char32_t after) {
    // In 私は学校, a line may end after は, but not between 学 and 校.
    return isIn(U"、。，．・：；？！」』）》〉】〕…", before) || (isHiragana(before) && !isHiragana(after));
}

bool mayBreak(char32_t before, char32_t after, bool isJapanese) {
    if (after == ' ') return false;
    // Tested before the marks, so after a blank even a closing mark may begin a line.
    if (before == ' ' || before == '-') return true;
    return (isIdeograph(before) || isIdeograph(after)) && !opens(before) && !closes(after) &&
           (!isJapanese || endsPhrase(before, after));
}

// Words that are set as a whole

bool runsLeft(char32_t code) {
    return (code >= 0x590 && code < 0x900) || (code >= 0xFB1D && code < 0xFE00) || (code >= 0xFE70 && code < 0xFEFF);
}

bool stacks(char32_t code) {
    // The two invisible joiners count too, or they would cut a word in half.
    return (code >= 0x900 && code < 0x10A0) || (code >= 0x1780 && code < 0x1800) || code == 0x200C || code == 0x200D;
}

std::size_t endOfWord(std::span<const char32_t> codes, std::size_t from) {
    std::size_t end = from;
    if (!runsLeft(codes[from])) {
        while (end < codes.size() && stacks(codes[end])) ++end;
        return end;
    }
    // `end` moves only past letters that run left and digits, so trailing blanks and marks stay
    // out: two Hebrew letters, a blank, "12, x" give 5, just behind the 2.
    for (std::size_t i = from; i < codes.size(); ++i) {
        if (runsLeft(codes[i]) || isDigit(codes[i]))
            end = i + 1;
        else if (!isPlain(codes[i]) || isLatin(codes[i]) || codes[i] == '\n')
            break;
    }
    return end;
}
