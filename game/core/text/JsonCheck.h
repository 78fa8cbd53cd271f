#pragma once
#include <cstddef>
#include <map>
#include <string>
#include <string_view>
#include <vector>

/// Decides whether a reply may be parsed at all. Deliberately lenient, since servers are: unquoted keys, single quotes
/// and a comma before the closing brace are accepted. Anything nested deeper than real replies is rejected.
class JsonCheck {
public:
    /// Also accepts strict JSON that the rules below reject.
    static bool IsJson(std::string_view json);
    /// Applies only these rules. `errIndex` is where the check failed, or 0.
    static bool IsJson(std::string_view json, std::size_t& errIndex);
    /// True if something is nested deeper, or an object or list is longer, than in any real reply. Reading it
    /// recursively could crash the game, and searching it could block the game for minutes.
    static bool isOversized(std::string_view json);

    /// The length of the object or array at the start of the text; 0 if it does not end. With `breakOnErr`, measuring
    /// stops at the first error and returns its position, also in `errIndex`.
    static std::size_t GetValueLength(std::string_view json, bool breakOnErr, std::size_t& errIndex) {
        return measure(json, breakOnErr, errIndex, 0);
    }

    struct IgnoresCase {
        bool operator()(const std::string& a, const std::string& b) const;
    };
    using Members = std::map<std::string, std::string, IgnoresCase>;

    // Kept for others: the game itself calls none of these
    /// The members of a top-level object, or of each object in an array, as texts.
    static std::vector<Members> Split(std::string_view json);

private:
    /// The parser's state at one level of nesting.
    struct CharState {
        bool jsonStart = false;      ///< an object
        bool arrayStart = false;     ///< an array
        bool childrenStart = false;  ///< a nested object or array begins here; it is measured separately
        bool setDicValue = false;    ///< a member has just ended
        bool escapeChar = false;
        bool isError = false;
        int state = -1;       ///< 0: reading a key, 1: reading a value
        int keyStart = -1;    ///< 0: done, 1: unquoted, 2 and 3: in single or double quotes, −2: closed
        int valueStart = -1;  ///< the same for the value

        void CheckIsError(char c);
        /// Processes one character; true if it was part of the structure.
        bool SetCharState(char c);

    private:
        bool quote(char c);
        bool comma();
        bool other(char c);
    };

    static std::size_t measure(std::string_view json, bool breakOnErr, std::size_t& errIndex, int depth);
};
