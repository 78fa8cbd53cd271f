#pragma once
#include <cstddef>
#include <map>
#include <string>
#include <string_view>
#include <vector>

/// Decides whether a reply may be parsed at all. Deliberately lenient, since servers are: unquoted keys, single quotes
/// and a comma before the closing brace pass. What is nested deeper than any real reply does not.
class JsonCheck {
public:
    /// Also what strict JSON allows and the rules below do not know.
    static bool IsJson(std::string_view json);
    /// By these rules alone. `errIndex`: where the check failed, 0 otherwise.
    static bool IsJson(std::string_view json, std::size_t& errIndex);
    /// Something is nested deeper, or an object or a list is longer, than in any real reply: who reads it level by level,
    /// or looks for one part after the other, would end the game or hold it up for minutes.
    static bool isOversized(std::string_view json);

    /// The length of the object or array that the text begins with; 0 when it does not end. With `breakOnErr` the
    /// measuring stops at the first fault, whose place is the answer and `errIndex`.
    static std::size_t GetValueLength(std::string_view json, bool breakOnErr, std::size_t& errIndex) {
        return measure(json, breakOnErr, errIndex, 0);
    }

    struct IgnoresCase {
        bool operator()(const std::string& a, const std::string& b) const;
    };
    using Members = std::map<std::string, std::string, IgnoresCase>;
    /// The members of a top-level object, or of each object of an array, as texts.
    static std::vector<Members> Split(std::string_view json);

private:
    /// What is open at one level of nesting.
    struct CharState {
        bool jsonStart = false;      ///< an object
        bool arrayStart = false;     ///< an array
        bool childrenStart = false;  ///< one of these begins as a member's value: it is measured on its own
        bool setDicValue = false;    ///< a member just ended
        bool escapeChar = false;
        bool isError = false;
        int state = -1;       ///< 0: reads a key, 1: reads a value
        int keyStart = -1;    ///< 0: done, 1: unquoted, 2 and 3: in single or double quotes, −2: closed
        int valueStart = -1;  ///< the same

        void CheckIsError(char c);
        /// Takes in one character; true when it was part of the structure.
        bool SetCharState(char c);

    private:
        bool quote(char c);
        bool comma();
        bool other(char c);
    };

    static std::size_t measure(std::string_view json, bool breakOnErr, std::size_t& errIndex, int depth);
};
