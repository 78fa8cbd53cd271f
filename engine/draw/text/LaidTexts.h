#pragma once
#include <string>
#include <unordered_map>

#include "engine/draw/text/TextLayout.h"

/// Texts as they were laid out before: panels are opened again and again, and the rows of a list say much the same.
class LaidTexts {
public:
    /// A text in a box, whose sides may be as long as they like where they are 0.
    const TextLayout& get(Font& font, std::string_view text, const TextStyle& style, vec2 box);
    /// How often a text had to be laid out so far.
    std::uint64_t laid() const { return laid_; }

private:
    struct Hash {
        using is_transparent = void;
        std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>{}(text); }
    };
    struct Entry {
        const Font* font;
        TextStyle style;
        vec2 box;
        TextLayout layout;
    };
    std::unordered_map<std::string, std::vector<Entry>, Hash, std::equal_to<>> all_;  // by text
    std::size_t count_ = 0;
    std::uint64_t laid_ = 0;
};
