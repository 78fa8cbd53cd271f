/*
 * Keeps a text with its style and turns it into a layout only when somebody asks for its size, a
 * caret or a drawing. Setters that affect the layout drop it by clearing font_, while those for
 * ink and vertical alignment only report a change. layout() also compares the current font and
 * box, so a new font or a resized parent is noticed without any setter. draw() places the finished
 * layout in the box and inks it.
 */
#include "engine/widget/Label.h"

#include "engine/draw/Batch.h"
#include "engine/draw/Workshop.h"
#include "engine/draw/text/LaidTexts.h"
#include "engine/object/Game.h"

static const Registered<Label> registered{"label"};

Fields Label::fields() {
    return Fields{Widget::fields(),
                  field("text", &Label::setText),
                  field("size", &Label::setFontSize),
                  field("box", &Label::setSize),
                  field("margin", &Label::setMargin),
                  field("wrap", &Label::setWrap),
                  field("align", &Label::setAlign),
                  field("verticalAlign", &Label::setVerticalAlign),
                  field("lineGap", &Label::setLineGap),
                  field("evenDigits", &Label::setEvenDigits),
                  field("groups", &Label::setGroups),
                  field("bottom", &Label::setBottom),
                  field("outline", &Label::setOutline),
                  field("outlineColour", &Label::setOutlineColour),
                  field("shadow", &Label::setShadow),
                  field("shadowColour", &Label::setShadowColour)};
}

bool parse(std::string_view text, Align& out) { return parseWord(text, out, {"left", "centre", "right"}); }

bool parse(std::string_view text, VerticalAlign& out) { return parseWord(text, out, {"top", "centre", "bottom"}); }

// Value is deduced from the field alone, so a plain Colour can be passed for the optional
// `bottom`.
template <class Value>
void Label::change(Value& what, const std::type_identity_t<Value>& value, bool layoutToo) {
    if (what == value) return;
    what = value;
    if (layoutToo) font_ = nullptr;
    changed();
}

void Label::setText(std::string_view text) {
    // A counting tween may set the same whole number many times in a row; this spares a new layout
    // each time.
    if (text == text_) return;
    text_ = text;
    font_ = nullptr;
    changed();
}

void Label::setFontSize(float size) { change(style_.size, size, true); }
void Label::setWrap(bool wraps) { change(wraps_, wraps, true); }
void Label::setCodes(bool codes) { change(style_.codes, codes, true); }
void Label::setEvenDigits(bool even) { change(style_.evenDigits, even, true); }
void Label::setGroups(bool groups) { change(groups_, groups, true); }
void Label::setAlign(Align align) { change(style_.align, align, true); }
void Label::setVerticalAlign(VerticalAlign align) { change(verticalAlign_, align, false); }
void Label::setLineGap(float gap) { change(style_.lineGap, gap, true); }
void Label::setSize(vec2 box) { change(box_, box, true); }
void Label::setOutline(float width) { change(ink_.outline, width, false); }
void Label::setOutlineColour(Colour colour) { change(ink_.outlineColour, colour, false); }
void Label::setShadow(vec2 fall) { change(ink_.shadow, fall, false); }
void Label::setShadowColour(Colour colour) { change(ink_.shadowColour, colour, false); }
void Label::setBottom(Colour colour) { change(ink_.bottom, colour, false); }

void Label::setMargin(vec2 margin) {
    // The layout needn't be dropped here, because layout() notices when the box comes out
    // different.
    margin_ = margin;
    changed();
}

vec2 Label::box() const {
    const Object* parent = margin_ ? object().parent() : nullptr;
    const Widget* around = parent ? parent->get<Widget>() : nullptr;
    // At least 1 in each direction, because 0 would mean no box: a parent 30 wide with a margin of
    // 20 would give -10, and gets 1.
    return around ? glm::max(around->size() - 2.0f * *margin_, vec2(1)) : box_;
}

/// The mark between thousands in a language.
static std::string_view thousandsMark(std::string_view language) {
    if (language == "pt" || language == "es") return ".";
    return language == "ru" ? "\u00A0" : ",";
}

/// Turns 12480 into 12,480, but leaves colour codes alone.
static std::string grouped(std::string_view text, std::string_view mark) {
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    std::string out;
    bool isColour = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // True from an opening bracket up to its closing one, so the digits in [112630] get no
        // marks.
        isColour = text[i] == '[' || (isColour && text[i] != ']');
        const auto end = std::find_if_not(text.begin() + static_cast<std::ptrdiff_t>(i), text.end(), isDigit);
        const auto left = end - text.begin() - static_cast<std::ptrdiff_t>(i);
        // `left` counts the digits from here to the end of the run. In 12480 it is 3 at the 4,
        // which follows a digit, so the mark goes there: 12,480. In 480 it is 3 at the first
        // digit, with no digit before it, so none is added.
        if (!isColour && left > 0 && left % 3 == 0 && i > 0 && isDigit(text[i - 1])) out += mark;
        out += text[i];
    }
    return out;
}

const TextLayout& Label::layout() const {
    Font& font = game().part<Fonts>().current();
    const vec2 room = box();
    // A cleared font_ never equals the current font, which is how the setters force a new layout.
    if (font_ == &font && room_ == room) return layout_;
    font_ = &font;
    room_ = room;
    TextStyle style = style_;
    style.width = wraps_ ? room.x : 0;
    // Marks go only into the laid out copy, so text() still returns what was set.
    layout_ = game().part<LaidTexts>().get(font, groups_ ? grouped(text_, thousandsMark(font.language())) : text_,
                                           style, room);
    return layout_;
}

vec2 Label::size() const {
    // Each direction is decided by itself: a box of 300 by 0 gives 300 and the height of the text.
    // A full box returns early and needs no layout.
    const vec2 room = box();
    if (room.x > 0 && room.y > 0) return room;
    const vec2 text = textSize();
    return {room.x > 0 ? room.x : text.x, room.y > 0 ? room.y : text.y};
}

std::string_view Label::fitting(std::string_view text) const {
    TextStyle style = style_;
    style.width = wraps_ ? box().x : 0;
    // The result is a view into the caller's text and is valid only as long as that is.
    return text.substr(0, TextLayout::fitting(game().part<Fonts>().current(), text, style, box()));
}

/// Where the centre of the text lies, which depends on its alignment in the box.
vec2 Label::textCentre() const {
    const Rect room = area();
    // Half of the spare room is how far the centre can shift. In a box 300 wide, a text of 100
    // leaves 100: aligned left, its centre lies 100 left of the middle and its edge meets the box
    // at -150.
    const vec2 free = (room.size() - textSize()) * 0.5f;
    const float x = style_.align == Align::left ? -1.0f : style_.align == Align::right ? 1.0f : 0.0f;
    const float y = verticalAlign_ == VerticalAlign::bottom ? -1.0f
                    : verticalAlign_ == VerticalAlign::top  ? 1.0f
                                                            : 0.0f;
    return room.centre() + vec2(x, y) * free;
}

vec2 Label::caret(std::size_t index) const { return textCentre() + layout().caret(index); }

void Label::draw(Batch& out) {
    if (text_.empty()) return;
    const float fade = transform().worldAlpha();
    TextInk ink = ink_;
    ink.colour = shade();
    if (ink.bottom) ink.bottom = ink.bottom->faded(fade);
    ink.outlineColour = ink.outlineColour.faded(fade * tint().a);
    ink.shadowColour = ink.shadowColour.faded(fade * tint().a);
    // Outline and shadow shrink along with the letters: a size of 30 drawn at 15 turns an outline
    // of 2 into 1.
    const float shrunk = drawnSize() / fontSize();
    ink.outline *= shrunk;
    ink.shadow *= shrunk;
    const Workshop& workshop = game().part<Workshop>();
    const int before = out.size(), missing = workshop.missing();
    layout().draw(out, plane().scaled(out.scale().pixel).moved(textCentre()), ink);
    // The count rises when this drawing asked for letters that aren't ready. Panel::fill compares
    // the same count, so the panel is marked incomplete and filled again once the workshop is
    // idle.
    if (workshop.missing() > missing)  // letters are still being made; half a text would look odd
        for (Vertex& corner : out.since(before)) corner.colour = 0;
}
