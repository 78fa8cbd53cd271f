/*
 * Turns text into values, and holds the small text helpers that this needs. Numbers go through
 * parseNumber, which trims them and leaves the strict reading to isNumber; vectors and curves are
 * split into pieces that take the same path. Results are built in local variables and assigned at
 * the end, so a failure halfway leaves the caller's value as it was. The pieces from trimmed and
 * split are views into the caller's text and must not outlive it.
 */
#include "engine/base/Parse.h"

#include <algorithm>
#include <cerrno>
#include <charconv>
#include <clocale>
#include <cstdlib>
#include <span>

/// Whether the whole text is that number, written as in C, whatever the player's language.
template <class T>
static bool isNumber(std::string_view text, T& value) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The end is compared as well, since from_chars is content with a valid beginning: "12x" would
    // pass as 12.
    return error == std::errc() && end == text.data() + text.size();
}

#ifndef __cpp_lib_to_chars
/// The standard library of phones reads only whole numbers in that way.
static bool isNumber(std::string_view text, double& value) {
    static const locale_t plain = newlocale(LC_ALL_MASK, "C", nullptr);
    // strtod would accept a plus sign, hexadecimal digits and leading blanks, which from_chars
    // refuses; both ways must take the same texts.
    if (text.empty() || text.front() == '+' || text.find_first_of("xX \t\r\n") != text.npos) return false;
    const std::string copy(text);
    char* end = nullptr;
    // strtod sets errno on failure but never clears it, so an old error would spoil a good number.
    // "1e999" sets it and is refused.
    errno = 0;
    value = strtod_l(copy.c_str(), &end, plain);
    return errno == 0 && end == copy.c_str() + copy.size();
}
// For float and double these plain functions are preferred to the template above, so parseNumber
// needn't know which way is used.
static bool isNumber(std::string_view text, float& value) {
    double precise = 0;
    if (!isNumber(text, precise)) return false;
    value = static_cast<float>(precise);
    return true;
}
#endif

template <class T>
static bool parseNumber(std::string_view text, T& out) {
    text = trimmed(text);
    // from_chars knows no plus sign, but "+5" is allowed here.
    if (text.starts_with('+')) text.remove_prefix(1);
    // Not read straight into `out`: "12x" stores 12 before it is found to be wrong.
    T value{};
    if (!isNumber(text, value)) return false;
    out = value;
    return true;
}

/// Fills all of `out` from numbers with blanks between them; a single number fills every place if `repeats`.
static bool parseNumbers(std::string_view text, std::span<float> out, bool repeats) {
    std::array<float, 4> numbers{};
    std::size_t count = 0;
    for (text = trimmed(text); !text.empty(); text = trimmed(text)) {
        const std::size_t end = std::min(text.find(' '), text.size());
        // The count is tested first: one number too many must be refused before it is written past
        // the end of the array.
        if (count == out.size() || !parseNumber(text.substr(0, end), numbers[count++])) return false;
        text.remove_prefix(end);
    }
    // "2" for a vec3 becomes 2 2 2, while "1 2" fails below, as does an empty text.
    if (count == 1 && repeats) {
        numbers.fill(numbers[0]);
        count = out.size();
    }
    if (count != out.size()) return false;
    std::copy_n(numbers.begin(), count, out.begin());
    return true;
}

bool parse(std::string_view text, int& out) { return parseNumber(text, out); }
bool parse(std::string_view text, std::int64_t& out) { return parseNumber(text, out); }
bool parse(std::string_view text, float& out) { return parseNumber(text, out); }
bool parse(std::string_view text, double& out) { return parseNumber(text, out); }

bool parse(std::string_view text, bool& out) {
    // Neither trimmed nor lowered: " yes" and "Yes" are refused.
    if (text != "yes" && text != "no") return false;
    out = text == "yes";
    return true;
}

bool parse(std::string_view text, std::string& out) {
    out = text;
    return true;
}

// The span starts at x and runs on into the other components, which lie next to each other in
// memory.
bool parse(std::string_view text, vec2& out) { return parseNumbers(text, {&out.x, 2}, true); }
bool parse(std::string_view text, vec3& out) { return parseNumbers(text, {&out.x, 3}, true); }
bool parse(std::string_view text, vec4& out) { return parseNumbers(text, {&out.x, 4}, true); }

bool parse(std::string_view text, Colour& out) {
    text = trimmed(text);
    if (text.size() != 6 && text.size() != 8) return false;
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    if (error != std::errc() || end != text.data() + text.size()) return false;
    // The last two of eight digits are alpha: "FF800080" gives the colour FF8000 and 128 / 255,
    // about 0.5.
    out = text.size() == 6 ? Colour::hex(value) : Colour::hex(value >> 8, static_cast<float>(value & 255) / 255);
    return true;
}

bool parse(std::string_view text, Curve& out) {
    std::vector<Curve::Key> keys;
    for (std::string_view piece : split(trimmed(text), ' ')) {
        if (piece.empty()) continue;
        const auto parts = split(piece, ':');
        Curve::Key key{};
        if (parts.size() != 2 || !parse(parts[0], key.time) || !parse(parts[1], key.value)) return false;
        // Times must rise strictly, so "0:1 2:0" is a curve but "0:1 0:2" is not. A text without
        // keys gives an empty curve.
        if (!keys.empty() && key.time <= keys.back().time) return false;
        keys.push_back(key);
    }
    out = Curve(std::move(keys));
    return true;
}

std::string_view trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    const auto first = text.find_first_not_of(blanks);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::string lowered(std::string_view text) {
    std::string small(text);
    // Taken as unsigned, since tolower is undefined for the negative values that a char beyond
    // ASCII can have.
    std::ranges::transform(small, small.begin(), [](unsigned char c) { return std::tolower(c); });
    return small;
}

std::string replaced(std::string_view text, std::string_view old, std::string_view fresh) {
    std::string out;
    for (auto at = text.find(old); at != std::string_view::npos; at = text.find(old)) {
        out.append(text.substr(0, at)).append(fresh);
        // Goes on behind the match, so `fresh` is never searched itself: replacing "a" by "aa" in
        // "aa" ends with "aaaa".
        text.remove_prefix(at + old.size());
    }
    return out.append(text);
}

std::vector<std::string_view> split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    while (true) {
        const auto end = text.find(separator);
        // Added before the test for the end, so "a," gives "a" and an empty piece.
        pieces.push_back(text.substr(0, end));
        if (end == std::string_view::npos) return pieces;
        text.remove_prefix(end + 1);
    }
}
