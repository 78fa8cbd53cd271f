#pragma once
#include <cstddef>
#include <string>
#include <string_view>
#include <utility>

// Texts are UTF-8: a letter is a first byte and those that continue it. Whoever counts or cuts letters does it here;
// places are in bytes.

std::size_t letterCount(std::string_view text);
std::size_t letterBefore(std::string_view text, std::size_t at);
std::size_t letterAfter(std::string_view text, std::size_t at);
/// The first so many letters of a text, or all that it has.
std::string_view firstLetters(std::string_view text, std::size_t count);
/// The first letter of a text that is not empty, and the bytes it takes; what is no UTF-8 counts as one unknown letter
/// a byte.
std::pair<char32_t, std::size_t> firstLetter(std::string_view text);
/// What somebody else has written, ready to be shown: it stays on its line and in the label's colour, and each byte that
/// is no UTF-8 is the sign for an unknown letter.
std::string readable(std::string_view text);
