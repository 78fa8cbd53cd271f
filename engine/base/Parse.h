#pragma once
#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/base/Curve.h"
#include "engine/base/Maths.h"

// Parse the values that templates and tables are written in. Each returns false and leaves `out` alone unless the whole
// text is such a value.

bool parse(std::string_view text, int& out);
bool parse(std::string_view text, std::int64_t& out);
bool parse(std::string_view text, float& out);
bool parse(std::string_view text, double& out);
bool parse(std::string_view text, bool& out);  // yes, no
bool parse(std::string_view text, std::string& out);
bool parse(std::string_view text, vec2& out);  // "1 2"; one number stands for both
bool parse(std::string_view text, vec3& out);  // "1 2 3"; one number stands for all
bool parse(std::string_view text, vec4& out);
bool parse(std::string_view text, Colour& out);
bool parse(std::string_view text, Curve& out);

/// A list is written with commas: "fox, wolf, frog".
template <class T>
bool parse(std::string_view text, std::vector<T>& out);

/// Parses one word of a list. The value is its place there, counted from `first`, as with the names of an enum.
template <class T, std::size_t count>
bool parseWord(std::string_view text, T& out, const std::string_view (&words)[count], int first = 0) {
    const auto* const word = std::ranges::find(words, text);
    if (word == std::end(words)) return false;
    out = static_cast<T>(first + (word - words));
    return true;
}

/// The text without the blanks around it.
std::string_view trimmed(std::string_view text);
/// The text in lower case (ASCII letters only).
std::string lowered(std::string_view text);
/// The pieces between the separators, empty ones included; an empty text gives one empty piece.
std::vector<std::string_view> split(std::string_view text, char separator);
/// The text with every `old` replaced by `fresh`.
std::string replaced(std::string_view text, std::string_view old, std::string_view fresh);

template <class T>
bool parse(std::string_view text, std::vector<T>& out) {
    std::vector<T> values;
    if (!trimmed(text).empty())
        for (std::string_view piece : split(text, ',')) {
            T value{};
            if (!parse(trimmed(piece), value)) return false;
            values.push_back(std::move(value));
        }
    out = std::move(values);
    return true;
}
