/*
 * Scans JSON one character at a time without building a tree. `SetCharState` advances the state of
 * one nesting level, while `CheckIsError` judges a character by the state before it changes. When
 * a child begins, the caller passes the rest of the text to `measure`, which recurses with a fresh
 * state and returns the length to skip. `IsJson` and `Split` both work this way, one to judge the
 * text and the other to collect its members.
 */
#include "game/core/text/JsonCheck.h"

#include <algorithm>
#include <cctype>
#include <nlohmann/json.hpp>

#include "engine/base/Parse.h"
#include "game/core/text/Json.h"

static bool isLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }

void JsonCheck::CharState::CheckIsError(char c) {
    const bool quoted = keyStart > 1 || valueStart > 1;
    switch (c) {
        case '"':
        case '\'': isError = !jsonStart && !arrayStart; return;
        // After a comma the state is 0 again, so `{a:1,,` fails at the second comma.
        case ',': isError = jsonStart ? !quoted && state == 0 : !arrayStart || state == -1; return;
        case ':': isError = jsonStart ? !quoted && state == 1 : !arrayStart; return;
        case '[': isError = arrayStart && state == 0; return;
        case ']': isError = !arrayStart || (state == 1 && valueStart == 0); return;
        case '{': isError = jsonStart && state == 0; return;
        case '}': isError = !jsonStart || (keyStart >= 1 && state == 0); return;
        default: break;
    }
    isError = (!jsonStart && !arrayStart) || (keyStart == 0 && valueStart == 0 && state == 0);
    if (isError) return;
    // Digits and underscores are refused in an unquoted key: `{a1:2}` fails at the `1`.
    if (jsonStart && !arrayStart && state != 1 && keyStart <= 1) isError = !isLetter(c);
}

bool JsonCheck::CharState::SetCharState(char c) {
    switch (c) {
        case '\t':
        case '\n':
        case '\r':
        // Blanks between tokens are structure. Within a key or value they give false, so that
        // `Split` keeps them.
        case ' ': return jsonStart && keyStart <= 0 && valueStart <= 0;
        case '"':
        case '\'': return quote(c);
        case ',': return comma();
        case ':':
            CheckIsError(c);
            // Inside quotes a colon is ordinary text, as in `{"a":"b:c"}`.
            if (!jsonStart || keyStart > 1 || valueStart > 1 || state != 0) return false;
            keyStart = 0;
            state = 1;
            return true;
        case '[':
            if (jsonStart && (state != 1 || valueStart > 1)) return false;
            CheckIsError(c);
            (jsonStart ? childrenStart : arrayStart) = true;
            return true;
        case ']':
            if (!(!jsonStart && keyStart <= 0 && valueStart <= 0) && !(keyStart == -1 && valueStart == 1)) return false;
            CheckIsError(c);
            arrayStart = false;
            return true;
        case '{':
            if (keyStart >= 1 || valueStart >= 1) return false;
            CheckIsError(c);
            // An object that is a member's value belongs to a level of its own. Otherwise the
            // brace opens the present level, also for an object in an array.
            if (jsonStart && state == 1) {
                valueStart = 0;
                childrenStart = true;
            } else {
                state = 0;
            }
            jsonStart = true;
            return true;
        case '}':
            if (keyStart >= 1 || valueStart >= 2) return false;
            CheckIsError(c);
            if (jsonStart) {
                jsonStart = false;
                valueStart = -1;
                state = 0;
                // The last member has no comma behind it, so the brace has to end it for `Split`.
                setDicValue = true;
            }
            return true;
        default: return other(c);
    }
}

bool JsonCheck::CharState::quote(char c) {
    CheckIsError(c);
    if (!jsonStart && !arrayStart) return false;
    // An array has no keys, so a quote there concerns a value.
    if (!jsonStart) state = 1;
    // Either kind of quote closes a key, but a value needs the kind that opened it: `"it's"` stays
    // one value.
    const int kind = c == '"' ? 3 : 2;
    if (state == 0) {
        keyStart = keyStart < 1 ? kind : -2;
        return true;
    }
    if (state != 1) return false;
    if (valueStart < 1) {
        valueStart = kind;
        return true;
    }
    if (valueStart != kind) return false;
    // An escaped quote belongs to the value. The flag is used up here, so the next quote can close
    // it.
    if (std::exchange(escapeChar, false)) return false;
    valueStart = -2;
    return true;
}

bool JsonCheck::CharState::comma() {
    CheckIsError(',');
    if (jsonStart) {
        if (keyStart > 1 || valueStart > 1 || state != 1) return false;
        state = 0;
        valueStart = 0;
        setDicValue = true;
        return true;
    }
    if (!arrayStart || !((state == -1 && valueStart == -1) || (valueStart <= 1 && state == 1))) return false;
    valueStart = 0;
    return true;
}

bool JsonCheck::CharState::other(char c) {
    CheckIsError(c);
    // A second backslash cancels the first, so the quote after two of them closes the value.
    escapeChar = c == '\\' && !escapeChar;
    if (jsonStart) {
        // Begins an unquoted token. Inside quotes the start is already 2 or 3 and must stay, since
        // it tells which quote was used.
        if (keyStart <= 0 && state <= 0)
            keyStart = 1;
        else if (state == 1 && valueStart <= 0)
            valueStart = 1;
    } else if (arrayStart) {
        state = 1;
        if (valueStart <= 0) valueStart = 1;
    }
    return false;
}

static constexpr int deepest = 200;

// Uses a list instead of recursion, so it can itself cope with any depth before the recursive
// scans run.
bool JsonCheck::isOversized(std::string_view json) {
    // Commas are counted, not elements: 4096 commas, and thus 4097 elements, still pass.
    constexpr int widest = 4096;
    // The first count belongs to no bracket and is never removed, so `back()` stays valid after
    // surplus closing brackets.
    std::vector<int> commas{0};  // one count for each open object or list
    bool quoted = false;
    for (std::size_t i = 0; i < json.size(); ++i) {
        const char c = json[i];
        if (quoted && c == '\\')
            ++i;
        else if (c == '"')
            quoted = !quoted;
        else if (quoted)
            continue;
        else if (c == '{' || c == '[')
            commas.push_back(0);
        else if ((c == '}' || c == ']') && commas.size() > 1)
            commas.pop_back();
        else if (c == ',' && ++commas.back() > widest)
            return true;
        // The first count is included: 199 open levels pass, and the 200th is refused.
        if (commas.size() > deepest) return true;
    }
    return false;
}

std::size_t JsonCheck::measure(std::string_view json, bool breakOnErr, std::size_t& errIndex, int depth) {
    errIndex = 0;
    if (depth > deepest) return 0;
    CharState state;
    for (std::size_t i = 0; i < json.size();) {
        const bool handled = state.SetCharState(json[i]);
        if (handled && state.childrenStart) {
            const std::size_t length = measure(json.substr(i), breakOnErr, errIndex, depth + 1);
            // A child without an end leaves its parent without one too.
            if (length == 0) return 0;
            state.childrenStart = false;
            state.valueStart = 0;
            // One less than the length, because `++i` follows: a child of 3 characters at 5 moves
            // `i` to 7, then to 8.
            i += length - 1;
        }
        // Nothing is open yet, so the text does not begin with an object or array. A leading blank
        // also gives 0.
        if (!handled && !state.jsonStart && !state.arrayStart) return 0;
        if (breakOnErr && state.isError) return errIndex = i;
        ++i;
        // The level has closed and `i` is just past its bracket: `{a:1},b` gives 5.
        if (!state.jsonStart && !state.arrayStart) return i;
    }
    return 0;
}

bool JsonCheck::IsJson(std::string_view json) {
    std::size_t ignored;
    if (isOversized(json)) return false;
    // The strict parser gets a second say, and accepts `[[1]]`, for example. It would also accept
    // a bare number, hence the test for an opening bracket.
    return IsJson(json, ignored) || (trimmed(json).find_first_of("{[") == 0 && Json::accept(json));
}

bool JsonCheck::IsJson(std::string_view json, std::size_t& errIndex) {
    errIndex = 0;
    if (json.size() < 2) return false;
    if (json.front() != '{' && json.back() != '}' && json.front() != '[' && json.back() != ']') return false;
    CharState state;
    for (std::size_t i = 0; i < json.size(); ++i) {
        if (state.SetCharState(json[i]) && state.childrenStart) {
            std::size_t inside = 0;
            const std::size_t length = measure(json.substr(i), true, inside, 1);
            state.childrenStart = false;
            if (inside >= 1) {
                errIndex = i + inside;
                return false;
            }
            if (length == 0) return false;
            i += length - 1;
        }
        if (state.isError) {
            errIndex = i;
            return false;
        }
    }
    // A text that ends while something is still open is incomplete.
    return !state.arrayStart && !state.jsonStart;
}

bool JsonCheck::IgnoresCase::operator()(const std::string& a, const std::string& b) const {
    // `std::tolower` is undefined for negative values, which a plain char may have outside ASCII,
    // hence the unsigned parameters.
    return std::ranges::lexicographical_compare(
        a, b, {}, [](unsigned char c) { return std::tolower(c); }, [](unsigned char c) { return std::tolower(c); });
}

std::vector<JsonCheck::Members> JsonCheck::Split(std::string_view json) {
    std::vector<Members> all;
    CharState state;
    std::string key, value;
    for (std::size_t i = 0; i < json.size(); ++i) {
        // Both are noted before the character is processed, because a comma or brace resets them.
        const bool wasOpen = state.jsonStart, bare = state.valueStart == 1;
        const bool handled = state.SetCharState(json[i]);
        // Objects in an array open at this same level, so `[{a:1},{b:2}]` gives two entries.
        if (state.jsonStart && !wasOpen) all.emplace_back();
        if (handled && state.childrenStart) {
            std::size_t ignored;
            // A child that does not end measures 0. At least 1 is taken, or else `length - 1`
            // would wrap round.
            const std::size_t length = std::max<std::size_t>(measure(json.substr(i), false, ignored, 1), 1);
            value = json.substr(i, length);
            state.childrenStart = false;
            i += length - 1;
        } else if (!handled && state.jsonStart) {
            (state.state == 1 ? value : key) += json[i];
        }
        if (std::exchange(state.setDicValue, false) && !all.empty()) {
            // An unquoted null becomes an empty text, but "null" in quotes stays. If names differ
            // only in case, the first member wins, as `emplace` does not overwrite.
            if (!key.empty()) all.back().emplace(key, bare && value == "null" ? "" : value);
            key.clear();
            value.clear();
        }
    }
    return all;
}
