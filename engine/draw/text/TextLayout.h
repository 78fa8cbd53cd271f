#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/draw/Plane.h"
#include "engine/draw/text/Font.h"

class Batch;

enum class Align { left, centre, right };

/// How a text is laid out, in pixels.
struct TextStyle {
    float size = 24;            ///< font size
    Align align = Align::left;  ///< how lines are aligned to one another
    float width = 0;            ///< longer lines are wrapped; 0: never
    float lineGap = 0;          ///< added between lines
    bool codes = true;          ///< reads colours: "[ff0000]red[-] and [00ff0080]green"
    bool evenDigits = false;    ///< all digits are equally wide, so that a clock does not jitter
};

/// How a text is coloured.
struct TextInk {
    Colour colour;
    std::optional<Colour> bottom{};  ///< gradient from `colour` at the top of each line to this
    float outline = 0;               ///< width in pixels
    Colour outlineColour = Colour::hex(0x11262f);
    vec2 shadow{0};  ///< offset of the shadow in pixels, y up; (0, 0) for none
    Colour shadowColour = Colour::hex(0x11262f, 0.6f);
};

/// A text broken into lines of letters. Once laid out, it can be drawn anywhere and at any scale, always with sharp
/// letters. Coordinates are as in widgets: x right, y up, the origin in the centre.
class TextLayout {
public:
    static constexpr float endless = 1e6f;  ///< for a side of a box that may be as long as it likes

    /// Lays out a text.
    void set(Font& font, std::string_view text, const TextStyle& style = {});
    /// The same, at the largest font size that fits a box, up to the style's own. A text meant for one line is wrapped
    /// before it would get too small to read.
    void fit(Font& font, std::string_view text, TextStyle style, vec2 box);

    /// The size of the text in pixels, from the top of the first line to the bottom of the last.
    vec2 size() const { return size_; }
    /// The font size that was chosen.
    float fontSize() const { return style_.size; }
    int lineCount() const { return static_cast<int>(lines_.size()); }
    /// Where a caret before the byte `index` of the text stands: on the base line, measured from the centre.
    vec2 caret(std::size_t index) const;
    /// How many bytes of a text fit a box: whole letters and, if possible, whole words.
    static std::size_t fitting(Font& font, std::string_view text, const TextStyle& style, vec2 box);

    /// Adds the letters with the text's centre at the plane's origin; one pixel is one unit of the plane.
    void draw(Batch& to, const Plane& plane, const TextInk& ink = {}) const;

private:
    struct Placed {
        Font::Letter letter;
        float kerning;           // to the letter before, in parts of the font size
        float pen;               // where it stands as long as no line is broken, in parts of the font size
        std::uint32_t at;        // byte in the text
        std::uint32_t colour;    // index into colours_; 0 is the ink's own
        vec2 shift{0};           // from the pen to where the letter is drawn, in parts of the font size
        bool leftwards = false;  // in a word written from right to left
    };
    struct Line {
        std::uint32_t first, end;        // letters
        float width;                     // without the blanks at its end
        std::uint32_t from = 0, to = 0;  // bytes
        float x = 0, base = 0;           // from the centre
    };
    struct Broken {
        std::vector<Line> lines;
        int pauses = 0;          // lines that end at a pause in the sentence
        bool tearsWord = false;  // a word is too long for its line
    };
    struct Glyphs;

    std::vector<char32_t> read(std::string_view text);
    void matchDigits(std::span<const char32_t> codes);
    void widenDigits(std::span<const char32_t> codes);
    void setWords(std::vector<char32_t>& codes);
    std::uint32_t byteOf(std::size_t letter, std::uint32_t end) const;
    static constexpr float never = 2;
    Broken breakLines(std::span<const char32_t> codes, const TextStyle& style, float clauseFrom = never) const;
    Broken breakWell(std::span<const char32_t> codes) const;
    vec2 sizeOf(std::span<const Line> lines, float fontSize) const;
    void layOut(std::span<const char32_t> codes, std::uint32_t end);
    float xOf(const Line& line, const Placed& letter) const {
        return line.x + (letter.pen - letters_[line.first].pen) * style_.size;
    }
    float widthOf(const Placed& letter) const { return letter.letter.advance * style_.size; }
    void drawAll(Batch& to, const Plane& plane, const Glyphs& how) const;

    Font* font_ = nullptr;
    TextStyle style_;
    std::vector<Placed> letters_;
    std::vector<Line> lines_;
    std::vector<Colour> colours_;
    vec2 size_{0};
};
