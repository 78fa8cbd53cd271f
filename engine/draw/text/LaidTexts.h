#pragma once
#include <string>
#include <unordered_map>

#include "engine/draw/text/TextLayout.h"

/// Keeps the layouts of texts: panels are opened again and again, and the rows of a list have much text in common.
class LaidTexts {
public:
    /// The layout of a text in a box. A side of 0 may be as long as it needs.
    const TextLayout& get(Font& font, std::string_view text, const TextStyle& style, vec2 box);
    /// How many texts had to be laid out so far.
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
