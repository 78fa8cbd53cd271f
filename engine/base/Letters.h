#pragma once
#include <cstddef>
#include <string>
#include <string_view>
#include <utility>

// Texts are UTF-8, where a letter can take several bytes. These functions count and cut whole letters; positions are in
// bytes.

std::size_t letterCount(std::string_view text);
std::size_t letterBefore(std::string_view text, std::size_t at);
std::size_t letterAfter(std::string_view text, std::size_t at);
/// The first `count` letters of a text, or all of it if it is shorter.
std::string_view firstLetters(std::string_view text, std::size_t count);
/// The first letter of a text that is not empty, and the number of bytes it takes. Each byte of invalid UTF-8 counts as
/// one unknown letter.
std::pair<char32_t, std::size_t> firstLetter(std::string_view text);
/// Makes a text that somebody else wrote safe to show: it stays on its line and in the label's colour, and each byte of
/// invalid UTF-8 becomes the sign for an unknown letter.
std::string readable(std::string_view text);
/// The same for somebody's name. A very long one is cut, since it shares its line with other things.
std::string readableName(std::string_view name);
