#pragma once
#include <string>
#include <string_view>

/// What a name refers to, so that the asset checker can tell whether it exists.
enum class Names { nothing, text, picture, sound, asset, clip, action, path };

namespace naming {
/// Keeps a text in memory as long as the game.
std::string_view keep(std::string text);
/// Replaces the braces in a pattern by the parts.
std::string fill(std::string_view pattern, std::initializer_list<std::string> parts);

inline std::string partOf(std::string_view text) { return std::string(text); }
inline std::string partOf(std::integral auto number) { return std::to_string(number); }

// Calling one of these at compile time is an error, and the compiler's message shows its name.
inline void bracesWantAPluralEnding() {}
inline void aPluralEndingWantsBraces() {}
}  // namespace naming

/// The name of something that a designer made. Its type says what it refers to, so `./test` can report a misspelt one
/// with its file and line. A plain string does not compile where a name is wanted.
///
///     "quit"_tid                a text of `assets/CSV/language`
///     "coin"_picture            a picture that the asset build packs
///     "exp"_sound               a file in `assets/Sound`
///     "prefab/Post"_template    a template, by its path in `assets`
///     "run"_clip                a movement of some set in `assets/clips`
///
/// If a part is only known at run time, braces say what it can be: numbers, or a column of a table in `assets/CSV`. The
/// suffix is then a plural, and a call fills in the part:
///
///     "run{1-4}"_sounds(random.whole(1, 5))
///     "{skill.icon}"_pictures(row->icon)
///     "skill_content_title_{skill.ContentID}"_tids(row->ContentID)
///
/// A name only points to a text that stays in memory as long as the game, so it is as cheap to copy as a number.
template <Names kind>
class Name : public std::string_view {
public:
    constexpr Name() = default;  ///< empty, for nothing
    consteval Name(const char* text, std::size_t size) : std::string_view(text, size) {
        if (find('{') != npos) naming::bracesWantAPluralEnding();
    }
    /// For names written by a server or a person, and only those: they cannot be checked beforehand.
    static Name fromOutside(std::string_view text) { return Name(naming::keep(std::string(text))); }

private:
    template <Names>
    friend class NameRange;
    explicit Name(std::string_view kept) : std::string_view(kept) {}
};

/// Names that differ in some part, which is filled in by a call.
template <Names kind>
class NameRange {
public:
    consteval NameRange(const char* pattern, std::size_t length) : pattern_(pattern, length) {
        if (pattern_.find('{') == pattern_.npos) naming::aPluralEndingWantsBraces();
    }
    Name<kind> operator()(const auto&... parts) const {
        return Name<kind>(naming::keep(naming::fill(pattern_, {naming::partOf(parts)...})));
    }

private:
    std::string_view pattern_;
};

using TextId = Name<Names::text>;
using PictureName = Name<Names::picture>;
using SoundName = Name<Names::sound>;
using TemplateName = Name<Names::asset>;
using ClipName = Name<Names::clip>;
using ActionName = Name<Names::action>;

consteval TextId operator""_tid(const char* text, std::size_t size) { return {text, size}; }
consteval PictureName operator""_picture(const char* text, std::size_t size) { return {text, size}; }
consteval SoundName operator""_sound(const char* text, std::size_t size) { return {text, size}; }
consteval TemplateName operator""_template(const char* text, std::size_t size) { return {text, size}; }
consteval ClipName operator""_clip(const char* text, std::size_t size) { return {text, size}; }

consteval NameRange<Names::text> operator""_tids(const char* text, std::size_t size) { return {text, size}; }
consteval NameRange<Names::picture> operator""_pictures(const char* text, std::size_t size) { return {text, size}; }
consteval NameRange<Names::sound> operator""_sounds(const char* text, std::size_t size) { return {text, size}; }
consteval NameRange<Names::asset> operator""_templates(const char* text, std::size_t size) { return {text, size}; }
consteval NameRange<Names::clip> operator""_clips(const char* text, std::size_t size) { return {text, size}; }

/// In a template a name is written as it is: `<sprite picture="coin"/>`.
template <Names kind>
bool parse(std::string_view text, Name<kind>& out) {
    out = Name<kind>::fromOutside(text);
    return true;
}
