#pragma once
#include "engine/draw/text/TextLayout.h"
#include "engine/widget/Widget.h"

/// Which side of its box a text is aligned to.
enum class VerticalAlign { top, centre, bottom };

/// A text, in the interface or in the world. Without a box it takes the room that it needs, positioned by its pivot; in
/// a box it shrinks until it fits, so that no language spills over. With a margin, its box is the widget of its parent,
/// as for the caption of a button.
/// Colours can be written into it: "[ffe66b]yellow[-] and white".
///
///     <label text="Start" size="30" tint="ffffff" outline="2" outlineColour="11262f" shadow="0 -2" align="left"
///            box="300 60" verticalAlign="top" wrap="yes" lineGap="2" pivot="0 0.5"/>
///     or margin="20 14" in place of a box; bottom="ffc94d" makes a gradient. For numbers: evenDigits="yes" gives all
///     digits the same width, groups="yes" shows 12480 as 12,480, or as is usual in the language.
class Label final : public Widget {
public:
    static Fields fields();

    const std::string& text() const { return text_; }
    void setText(std::string_view text);
    void setNumber(long long number) { setText(std::to_string(number)); }
    void setFontSize(float size);
    /// The font size that was set, and the one that is left after fitting the text into its box.
    float fontSize() const { return style_.size; }
    float drawnSize() const { return layout().fontSize(); }
    void setOutline(float width);
    void setOutlineColour(Colour colour);
    void setShadow(vec2 fall);
    void setShadowColour(Colour colour);
    void setAlign(Align align);
    void setVerticalAlign(VerticalAlign align);
    /// Whether lines break at the width of the box.
    void setWrap(bool wraps);
    /// Off: colour codes are shown as they are written, for a text that is still being typed.
    void setCodes(bool codes);
    void setEvenDigits(bool even);
    /// Shows long numbers in groups of three digits. `text` stays as it is.
    void setGroups(bool groups);

    /// The box; where that is 0, the size of the text.
    vec2 size() const override;
    void setSize(vec2 box) override;
    /// Free room between the text and the widget of its parent: at the sides, and above and below.
    void setMargin(vec2 margin);
    /// The size of the text itself.
    vec2 textSize() const { return layout().size(); }
    /// As much of a text as fits the box at full size, in whole words if possible. The rest is for another label.
    std::string_view fitting(std::string_view text) const;
    /// Where a caret stands before a byte of the text, in the object's own space.
    vec2 caret(std::size_t index) const;

    void draw(Batch& out) override;

private:
    const TextLayout& layout() const;
    vec2 box() const;
    vec2 textCentre() const;
    void setBottom(Colour colour);
    void setLineGap(float gap);
    template <class Value>
    void change(Value& what, const std::type_identity_t<Value>& value, bool layoutToo);

    std::string text_;
    vec2 box_{0};
    std::optional<vec2> margin_;
    TextStyle style_{.align = Align::centre};
    VerticalAlign verticalAlign_ = VerticalAlign::centre;
    TextInk ink_;
    bool wraps_ = false, groups_ = false;
    mutable TextLayout layout_;
    mutable const Font* font_ = nullptr;  // the font of the current layout; none: a new layout is needed
    mutable vec2 room_{0};                // the box of the current layout
};

bool parse(std::string_view text, Align& out);
bool parse(std::string_view text, VerticalAlign& out);
