#pragma once
#include <cstddef>
#include <span>

// Rules for the world's scripts: where a line may end, and which letters have to be set together. Letters are given by
// their Unicode numbers.

bool isDigit(char32_t code);
/// A letter of any script, neither a digit nor a mark.
bool isLetter(char32_t code);

/// Hiragana or katakana, which only Japanese uses.
bool isKana(char32_t code);
/// Whether a line may end between two letters. Chinese and Japanese have no blanks between words, but a line of
/// Japanese should still end with a phrase.
bool mayBreak(char32_t before, char32_t after, bool isJapanese);
/// Whether this mark ends a clause in a Chinese or Japanese sentence.
bool endsClause(char32_t code);

/// Scripts written from right to left: Hebrew, Arabic and their relatives.
bool runsLeft(char32_t code);
/// Scripts from Hindi to Thai and Khmer, where signs stand above, below or before the letters that they follow.
bool stacks(char32_t code);
/// Where the word that begins at `from` ends, if it has to be set as a whole; otherwise `from` itself. Words written
/// from right to left are taken together with the blanks, marks and numbers between them.
std::size_t endOfWord(std::span<const char32_t> codes, std::size_t from);
