#include "engine/draw/text/TextLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/base/ColourCode.h"
#include "engine/base/Letters.h"
#include "engine/draw/Batch.h"
#include "engine/draw/text/Scripts.h"

/// Digits and marks take the typeface of the letters before them, or at the beginning, of those behind.
void TextLayout::matchDigits(std::span<const char32_t> codes) {
    const auto first = std::ranges::find_if(codes, isLetter);
    if (first == codes.end()) return;
    Font::Letter beside = letters_[static_cast<std::size_t>(first - codes.begin())].letter;
    for (std::size_t i = 0; i < codes.size(); ++i) {
        Placed& one = letters_[i];
        if (isLetter(codes[i])) beside = one.letter;
        if (isLetter(codes[i]) || codes[i] <= ' ' || codes[i] >= 0x80) continue;
        const Font::Letter alike = font_->letterBeside(codes[i], beside);
        if (alike.face != one.letter.face) one.kerning = 0;
        one.letter = alike;
    }
}

/// Gives every digit the width of the widest one, and puts it in the middle of that.
void TextLayout::widenDigits(std::span<const char32_t> codes) {
    const auto first = std::ranges::find_if(codes, isDigit);
    if (first == codes.end()) return;
    const Font::Letter like = letters_[static_cast<std::size_t>(first - codes.begin())].letter;
    float room = 0;
    for (char32_t digit = '0'; digit <= '9'; ++digit) room = std::max(room, font_->letterBeside(digit, like).advance);
    for (std::size_t i = 0; i < codes.size(); ++i) {
        if (!isDigit(codes[i])) continue;
        Placed& digit = letters_[i];
        digit.kerning = 0;
        digit.shift.x = (room - digit.letter.advance) * 0.5f;
        digit.letter.advance = room;
    }
}

/// Puts letters that join, stack or run to the left in the order in which they are seen.
void TextLayout::setWords(std::vector<char32_t>& codes) {
    constexpr char32_t joined = 0x2060;  // no line ends here
    std::vector<Placed> letters;
    std::vector<char32_t> seen;
    const auto set = [&](std::size_t from, std::size_t end, bool leftwards) {
        for (const Font::Set& one : font_->setWord(std::span(codes).subspan(from, end - from), leftwards)) {
            const Placed& of = letters_[from + one.of];
            letters.push_back({one.letter, 0, 0, of.at, of.colour, one.shift, leftwards});
            seen.push_back(joined);
        }
    };
    for (std::size_t i = 0; i < codes.size();) {
        const std::size_t end = endOfWord(codes, i);
        if (end == i) {
            letters.push_back(letters_[i]);
            seen.push_back(codes[i++]);
            continue;
        }
        if (!runsLeft(codes[i])) set(i, end, false);
        // The last part comes first, since the text runs to the left. The numbers in it still run from left to right.
        for (std::size_t to = end, from = end; runsLeft(codes[i]) && to > i; to = from) {
            const bool isNumber = isDigit(codes[--from]);
            while (from > i && isDigit(codes[from - 1]) == isNumber) --from;
            set(from, to, !isNumber);
        }
        i = end;
    }
    letters_ = std::move(letters);
    codes = std::move(seen);
}

/// Reads letters and colour codes; returns the Unicode numbers of the letters.
std::vector<char32_t> TextLayout::read(std::string_view text) {
    letters_.clear();
    colours_.assign(1, Colour());
    std::vector<char32_t> codes;
    codes.reserve(text.size());
    letters_.reserve(text.size());
    std::vector<std::uint32_t> open{0};
    bool isMixed = false, hasWords = false;
    for (std::size_t at = 0; at < text.size();) {
        if (style_.codes && text[at] == '[')
            if (const ColourCode code = colourCode(text.substr(at)); code.length) {
                at += code.length;
                if (code.colour) {
                    open.push_back(static_cast<std::uint32_t>(colours_.size()));
                    colours_.push_back(*code.colour);
                } else if (open.size() > 1) {
                    open.pop_back();
                }
                continue;
            }
        const auto [code, length] = firstLetter(text.substr(at));
        if (code != '\r') {
            const float kerning = codes.empty() ? 0 : font_->kerning(codes.back(), code);
            letters_.push_back({font_->letter(code), kerning, 0, static_cast<std::uint32_t>(at), open.back()});
            codes.push_back(code);
            isMixed = isMixed || letters_.back().letter.face != letters_.front().letter.face;
            hasWords = hasWords || runsLeft(code) || stacks(code);
        }
        at += length;
    }
    if (isMixed) matchDigits(codes);
    if (style_.evenDigits) widenDigits(codes);
    if (hasWords) setWords(codes);
    float pen = 0;
    for (Placed& one : letters_) {
        one.pen = pen + one.kerning;
        pen = one.pen + one.letter.advance;
    }
    return codes;
}

/// The first byte of the text from a letter on. Words that run to the left are stored in the order in which they are
/// seen, so this may be the byte of a later letter.
std::uint32_t TextLayout::byteOf(std::size_t letter, std::uint32_t end) const {
    if (letter >= letters_.size()) return end;
    std::uint32_t first = letters_[letter].at;
    for (; letter < letters_.size() && letters_[letter].leftwards; ++letter)
        first = std::min(first, letters_[letter].at);
    return first;
}

/// Breaks the text into lines of the style's width. A line may end at a pause in the sentence rather than at a later
/// word if that leaves it at least `clauseFrom` full.
TextLayout::Broken TextLayout::breakLines(std::span<const char32_t> codes, const TextStyle& style,
                                          float clauseFrom) const {
    Broken broken;
    const auto count = static_cast<std::uint32_t>(codes.size());
    std::uint32_t first = 0, wordStart = 0, clauseStart = 0;
    const bool isJapanese = std::ranges::any_of(codes, isKana);
    const auto beginOf = [&](std::uint32_t i) { return (letters_[i].pen - letters_[first].pen) * style.size; };
    const auto endOf = [&](std::uint32_t i) { return beginOf(i) + letters_[i].letter.advance * style.size; };
    const auto endLine = [&](std::uint32_t last, std::uint32_t next) {
        std::uint32_t seen = last;  // without the blanks at its end
        while (seen > first && codes[seen - 1] == ' ') --seen;
        broken.lines.push_back({.first = first, .end = last, .width = seen > first ? endOf(seen - 1) : 0});
        if (last > first && endsClause(codes[last - 1])) ++broken.pauses;
        first = wordStart = clauseStart = next;
    };
    for (std::uint32_t i = 0; i < count; ++i) {
        if (codes[i] == '\n') {
            endLine(i, i + 1);
            continue;
        }
        if (i > first) {
            if (mayBreak(codes[i - 1], codes[i], isJapanese)) wordStart = i;
            if (wordStart == i && endsClause(codes[i - 1]) && beginOf(i) >= style.width * clauseFrom) clauseStart = i;
        }
        constexpr float hair = 0.01f;
        if (style.width <= 0 || endOf(i) <= style.width + hair || codes[i] == ' ' || i == first) continue;
        // Back to the beginning of the word that did not fit, or of this letter if the line is a single word.
        broken.tearsWord = broken.tearsWord || wordStart == first;
        const std::uint32_t next = wordStart == first ? i : clauseStart != first ? clauseStart : wordStart;
        endLine(next, next);
        i = next - 1;
    }
    endLine(count, count);
    return broken;
}

/// Ends lines at pauses in the sentence, unless that takes more lines. Makes centred ones about equally long, too: a
/// single word on the last line looks like a mistake.
TextLayout::Broken TextLayout::breakWell(std::span<const char32_t> codes) const {
    Broken best = breakLines(codes, style_);
    const std::size_t count = best.lines.size();
    if (style_.width <= 0 || count < 2 || best.tearsWord) return best;

    const bool isCentred = style_.align == Align::centre;
    float clauseFrom = isCentred ? 0.45f : 0.75f;
    if (Broken paused = breakLines(codes, style_, clauseFrom); paused.lines.size() <= count)
        best = std::move(paused);
    else
        clauseFrom = never;
    if (!isCentred) return best;

    const int pauses = best.pauses;
    TextStyle narrower = style_;
    float low = style_.width * 0.5f, high = style_.width;
    constexpr int rounds = 6;
    for (int i = 0; i < rounds; ++i) {
        narrower.width = (low + high) * 0.5f;
        Broken trial = breakLines(codes, narrower, clauseFrom);
        const bool isAsGood = trial.lines.size() == count && !trial.tearsWord && trial.pauses >= pauses;
        (isAsGood ? high : low) = narrower.width;
        if (isAsGood) best = std::move(trial);
    }
    return best;
}

vec2 TextLayout::sizeOf(std::span<const Line> lines, float fontSize) const {
    const float height = font_->lineHeight() * fontSize, step = height + style_.lineGap;
    const auto widest = std::ranges::max_element(lines, {}, &Line::width);
    return {widest->width, height + static_cast<float>(lines.size() - 1) * step};
}

void TextLayout::layOut(std::span<const char32_t> codes, std::uint32_t end) {
    lines_ = breakWell(codes).lines;
    size_ = sizeOf(lines_, style_.size);
    float base = size_.y * 0.5f - font_->ascent() * style_.size;
    const float share = style_.align == Align::left ? 0 : style_.align == Align::right ? 1 : 0.5f;
    for (Line& line : lines_) {
        line.from = byteOf(line.first, end);
        line.to = byteOf(line.end, end);
        line.x = -size_.x * 0.5f + (size_.x - line.width) * share;
        line.base = base;
        base -= font_->lineHeight() * style_.size + style_.lineGap;
    }
}

void TextLayout::set(Font& font, std::string_view text, const TextStyle& style) {
    font_ = &font;
    style_ = style;
    layOut(read(text), static_cast<std::uint32_t>(text.size()));
}

void TextLayout::fit(Font& font, std::string_view text, TextStyle style, vec2 box) {
    font_ = &font;
    style_ = style;
    const std::vector<char32_t> codes = read(text);
    const auto fits = [&](float size, bool keepsWords) {
        style.size = size;
        const Broken broken = breakLines(codes, style);
        const vec2 taken = sizeOf(broken.lines, size);
        return taken.x <= box.x && taken.y <= box.y && !(keepsWords && broken.tearsWord);
    };
    if (!fits(style_.size, true)) {
        // Words are only torn apart, and texts meant for one line only wrapped, if the text would otherwise shrink to
        // less than half its size.
        float low = style_.size * 0.5f, high = style_.size;
        const bool keepsWords = fits(low, true);
        if (!keepsWords && style_.width <= 0 && box.y < endless) {
            style_.width = box.x;
            return fit(font, text, style_, box);
        }
        if (!keepsWords) low = 1;
        constexpr int rounds = 8;
        for (int i = 0; i < rounds; ++i) {
            const float middle = (low + high) * 0.5f;
            (fits(middle, keepsWords) ? low : high) = middle;
        }
        style_.size = low;
    }
    layOut(codes, static_cast<std::uint32_t>(text.size()));
}

vec2 TextLayout::caret(std::size_t index) const {
    const float down = font_->descent() * style_.size;
    if (lines_.empty()) return {0, -0.5f * (font_->ascent() * style_.size + down)};
    const Line* line = &lines_.front();
    for (const Line& next : lines_)
        if (next.from <= index) line = &next;
    // The caret stands behind the last letter before it. In words that run to the left, that is the letter's left side.
    float x = line->x;
    const Placed *before = nullptr, *begin = nullptr;
    for (std::uint32_t i = line->first; i < line->end; ++i) {
        const Placed& letter = letters_[i];
        if (letter.at < index && (!before || letter.at >= before->at)) before = &letter;
        if (!begin || letter.at < begin->at) begin = &letter;
    }
    if (before)
        x = xOf(*line, *before) + (before->leftwards ? 0 : widthOf(*before));
    else if (begin && begin->leftwards)
        x = xOf(*line, *begin) + widthOf(*begin);
    return {x, line->base - down};
}

std::size_t TextLayout::fitting(Font& font, std::string_view text, const TextStyle& style, vec2 box) {
    TextLayout layout;
    TextStyle broken = style;
    broken.align = Align::left;
    broken.width = style.width > 0 ? std::min(style.width, box.x) : box.x;
    layout.set(font, text, broken);
    const float step = font.lineHeight() * style.size + style.lineGap;
    const auto room = static_cast<std::size_t>(std::max(0.0f, (box.y + style.lineGap) / step + 0.001f));
    if (room >= layout.lines_.size()) return text.size();
    if (room == 0) return 0;
    const Line& last = layout.lines_[room - 1];
    if (style.width > 0) return last.to;
    // A text that is never wrapped is cut off where it leaves the box, even within a word.
    float x = 0;
    std::size_t end = last.from;
    for (std::uint32_t i = last.first; i < layout.letters_.size(); ++i) {
        const Placed& letter = layout.letters_[i];
        x += layout.widthOf(letter);
        if (x > box.x) break;
        end = i + 1 < layout.letters_.size() ? layout.letters_[i + 1].at : text.size();
    }
    return end;
}

/// One pass over all letters: draws the letters themselves, or the outline or shadow behind them.
struct TextLayout::Glyphs {
    Font::Look look;
    float unit;  // pixels of the text for each pixel of a drawn letter
    vec2 shift{0};
    Colour top, bottom;
    bool coloured = false;  // letters may have colours of their own
    bool whole = false;     // lines are aligned to whole pixels, which keeps them sharp
};

void TextLayout::drawAll(Batch& to, const Plane& plane, const Glyphs& how) const {
    // Most of a letter lies between the base line and the height of a capital, so a gradient spans just that.
    const float capital = 0.72f * style_.size;
    const std::uint32_t plain = Batch::pack(how.top);
    const bool isGradient = how.top != how.bottom;
    for (const Line& line : lines_)
        for (std::uint32_t i = line.first; i < line.end; ++i) {
            const Placed& placed = letters_[i];
            if (placed.letter.advance <= 0 && !placed.letter.index) continue;
            const Font::Drawn& drawn = font_->draw(placed.letter, how.look);
            if (drawn.size.x <= 0) continue;
            const vec2 low = drawn.at * how.unit, high = low + drawn.size * how.unit;
            const vec2 pen = vec2(xOf(line, placed), line.base) + placed.shift * style_.size + how.shift;
            std::uint32_t top = plain, bottom = plain;
            if (how.coloured && placed.colour) {
                top = bottom = Batch::pack(colours_[placed.colour].faded(how.top.a));
            } else if (isGradient) {
                top = Batch::pack(mix(how.bottom, how.top, glm::clamp(high.y / capital, 0.0f, 1.0f)));
                bottom = Batch::pack(mix(how.bottom, how.top, glm::clamp(low.y / capital, 0.0f, 1.0f)));
            }
            const Spot& spot = drawn.spot;
            const vec3 x0 = plane.origin + plane.right * (pen.x + low.x),
                       x1 = plane.origin + plane.right * (pen.x + high.x);
            vec3 y0 = plane.up * (pen.y + low.y), y1 = plane.up * (pen.y + high.y);
            if (how.whole) {
                const float height = plane.origin.y + y0.y, off = std::round(height) - height;
                y0.y += off, y1.y += off;
            }
            Vertex* const out = to.add(1).data();
            out[0] = {x0 + y1, spot.left, spot.top, top, spot.page};
            out[1] = {x1 + y1, spot.right, spot.top, top, spot.page};
            out[2] = {x1 + y0, spot.right, spot.bottom, bottom, spot.page};
            out[3] = {x0 + y0, spot.left, spot.bottom, bottom, spot.page};
        }
}

/// A text that swells a little keeps the letters drawn for its size at rest. Larger ones are drawn in coarse steps.
static float sharpness(float swell) {
    constexpr float bearable = 1.19f;
    return swell <= bearable ? 1 : std::exp2(std::round(std::log2(swell) * 2) / 2);
}

void TextLayout::draw(Batch& to, const Plane& plane, const TextInk& ink) const {
    if (letters_.empty() || style_.size <= 0) return;
    const Batch::Scale& scale = to.scale();
    constexpr float largest = 256;
    const float exact = scale.zoom * sharpness(glm::length(plane.right) / scale.rest);
    const float pixels = glm::clamp(std::round(style_.size * exact), 1.0f, largest);
    // If the size is nearly whole, letters are shown pixel by pixel: that is sharper than the exact size.
    const float unit = std::abs(style_.size * exact - pixels) <= 0.5f ? 1 / exact : style_.size / pixels;
    const auto inQuarters = [unit](float length) { return static_cast<std::uint16_t>(std::lround(length / unit * 4)); };

    const bool whole = scale.pixel == 1 && plane.right.y == 0 && plane.up.x == 0;
    Font::Look look{static_cast<std::uint16_t>(pixels), inQuarters(ink.outline)};
    const int before = to.size();
    // A plain shadow below an outline of the same colour needs no letters of its own.
    const bool isOne = look.outline && ink.shadow.x == 0 && ink.shadow.y < 0 && ink.shadowColour == ink.outlineColour;
    if (isOne)
        look.drop = static_cast<std::uint16_t>(std::lround(-ink.shadow.y / unit));
    else if (ink.shadow != vec2(0))
        drawAll(to, plane, {look, unit, ink.shadow, ink.shadowColour, ink.shadowColour, false, whole});
    if (look.outline) drawAll(to, plane, {look, unit, vec2(0), ink.outlineColour, ink.outlineColour, false, whole});
    look.outline = look.drop = 0;
    drawAll(to, plane, {look, unit, vec2(0), ink.colour, ink.bottom.value_or(ink.colour), true, whole});
    to.cut(before);
}
