#pragma once
#include <cstddef>
#include <span>

// How the world writes: where a line may end, and which letters have to be set together. Letters are given by their
// Unicode numbers.

bool isDigit(char32_t code);
/// A letter of any script, neither a digit nor a mark.
bool isLetter(char32_t code);

/// Only Japanese has them.
bool isKana(char32_t code);
/// Whether a line may end between two letters. Chinese and Japanese have no blanks between words; in Japanese lines end
/// with a phrase all the same.
bool mayBreak(char32_t before, char32_t after, bool isJapanese);
/// What parts a Chinese or Japanese sentence.
bool endsClause(char32_t code);

/// Hebrew, Arabic and their kin.
bool runsLeft(char32_t code);
/// From Hindi to Thai and Khmer: signs stand above, below and before the letters that they follow.
bool stacks(char32_t code);
/// Where the word ends that begins there and has to be set as a whole, or the same place when none does. Names that run
/// to the left take along the blanks, marks and numbers between and behind their words.
std::size_t endOfWord(std::span<const char32_t> codes, std::size_t from);
