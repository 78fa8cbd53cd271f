#pragma once
#include <string>
#include <string_view>

/// A path as one word of a shell command, whatever characters it has.
inline std::string quoted(std::string_view path) {
    std::string word = "'";
    for (const char c : path) word += c == '\'' ? "'\\''" : std::string(1, c);
    return word + "'";
}
