/*
 * Lays out texts with the game's own fonts and checks where lines break, how wide they are, which
 * colours their letters get and how they shrink into a box. The fixture owns a Game and takes the
 * fonts from it; a test about one language asks for that language's font instead. Expected widths
 * often come from laying out a second text with the same font, so that few numbers depend on the
 * shapes of the letters. Carets tell the lines apart: they are addressed by byte, and y grows
 * upwards, so a later line has a smaller y.
 */
#include "engine/draw/text/TextLayout.h"

#include <gtest/gtest.h>

#include <cstring>

#include "engine/draw/Batch.h"
#include "engine/object/Game.h"

namespace {

// Members are initialised in the order of their declaration: fonts needs the finished game, and
// font needs fonts, so they must not change places.
struct TextLayoutTest : testing::Test {
    Game game;
    Fonts& fonts = game.part<Fonts>();
    Font& font = fonts.current();

    TextLayout laidOut(std::string_view text, TextStyle style = {}) {
        TextLayout layout;
        layout.set(font, text, style);
        return layout;
    }
    float widthOf(std::string_view text) { return laidOut(text).size().x; }

    /// The colours of the letters in their order, without outlines.
    static std::vector<std::uint32_t> coloursOf(const TextLayout& layout, const TextInk& ink = {}) {
        Batch out;
        layout.draw(out, Plane(), ink);
        std::vector<std::uint32_t> all;
        // A letter is drawn as four vertices of one colour, so the first of each four stands for
        // the letter: "unclosed" gives 32 vertices and 8 colours.
        for (std::size_t i = 0; i < out.vertices().size(); i += 4) all.push_back(out.vertices()[i].colour);
        return all;
    }
};

TEST_F(TextLayoutTest, LinesBreakWhereTheLanguageAllows) {
    struct Case {
        const char *language, *text, *firstLine;
    };
    // Each text gets barely more room than its first line: the next letter would fit, but not its word or mark.
    for (const auto& [language, text, firstLine] : {
             Case{"en", "One two three", "One two"}, Case{"en", "Well-known hero", "Well-"},
             Case{"ru", "Ешь, расти", "Ешь,"}, Case{"ko", "먹고 자라고", "먹고"}, Case{"zh_cn", "吃掉食物", "吃掉"},
             Case{"ja", "食べたよ。また", "食べた"},  // no line begins with a full stop
             Case{"ja", "これは「骨」", "これは"},    // and none ends with an opening bracket
         }) {
        Font& own = fonts.of(language);
        TextLayout first, whole;
        first.set(own, firstLine);
        whole.set(own, text, {.width = first.size().x + 12});
        // The byte where the second line begins. A blank at the break belongs to neither word and
        // is stepped over: "One two" has 7 bytes and a blank follows, so the caret is asked for at
        // 8, but "Well-" is followed directly by its next letter at 5.
        const vec2 begin = whole.caret(std::string_view(firstLine).size() + (text[std::strlen(firstLine)] == ' '));
        EXPECT_LT(begin.y, whole.caret(0).y) << text << " breaks later";
        // In a text of several bytes per letter this is a byte inside the last letter, such as 5
        // for the six bytes of "吃掉"; the caret must still report that letter's line.
        const std::size_t lastLetter = std::string_view(firstLine).size() - 1;
        EXPECT_EQ(whole.caret(lastLetter).y, whole.caret(0).y) << text << " breaks earlier";
    }
    // Japanese has words, though no blanks between them.
    Font& japanese = fonts.of("ja");
    TextLayout most, whole;
    most.set(japanese, "遠くのアイテ");
    // There is room for all but the last letter. Filling the line would tear アイテム, so the whole
    // word has to move down, and it begins after three letters of three bytes each, at byte 9.
    whole.set(japanese, "遠くのアイテム", {.width = most.size().x + 1});
    EXPECT_LT(whole.caret(std::strlen("遠くの")).y, whole.caret(0).y);
}

TEST_F(TextLayoutTest, ChineseLinesPreferToEndAtPunctuation) {
    Font& own = fonts.of("zh_cn");
    for (const std::string_view text : {"再来一局，你已经准备好了", "你已经准备好了，再来一局"}) {
        TextLayout longer, whole;
        longer.set(own, "你已经准备好了，");
        // The width holds eight letters. The first text could thus take three more letters after
        // its comma but must break there, into 5 and 7; in the second the comma is the eighth
        // letter and just fits.
        whole.set(own, text, {.align = Align::centre, .width = longer.size().x + 1});
        EXPECT_EQ(whole.lineCount(), 2) << text;
        // The comma has three bytes, so next is the first byte after it and next - 1 still lies
        // within it.
        const std::size_t next = text.find("，") + std::strlen("，");
        EXPECT_EQ(whole.caret(next - 1).y, whole.caret(0).y) << text;
        EXPECT_LT(whole.caret(next).y, whole.caret(0).y) << text;
    }
}

TEST_F(TextLayoutTest, DigitsLookLikeTheLettersBesideThem) {
    for (const auto& [language, letter, text] :
         {std::tuple{"zh_cn", U'得', "得1"}, std::tuple{"ru", U'я', "1я"}, std::tuple{"en", U'a', "a1"}}) {
        Font& own = fonts.of(language);
        const Font::Letter beside = own.letter(letter), digit = own.letterBeside('1', beside);
        TextLayout layout;
        layout.set(own, text, {.size = 100});
        // Advances are measured in units of the font size, hence the factor 100. A digit taken
        // from another face than its neighbour would change the sum. In "1я" the digit comes
        // first, so the letter that decides may also follow it.
        EXPECT_NEAR(layout.size().x, 100 * (beside.advance + digit.advance), 2) << text;
    }
    Font& chinese = fonts.of("zh_cn");
    EXPECT_EQ(chinese.letterBeside('1', chinese.letter(U'得')).face, chinese.letter(U'得').face);
}

TEST_F(TextLayoutTest, NamesFollowTheDirectionAndTheFormsOfTheirScript) {
    Font& own = fonts.of("en");
    TextLayout name;
    name.set(own, "דני 12");  // runs from right to left, but its number from left to right
    // Bytes 0 to 5 are three letters of two bytes, 6 is the blank, 7 and 8 are the digits. Seen
    // from the left, the carets must come as 8, 9, 6, 0: the number stands left of the name but is
    // itself read rightwards.
    EXPECT_LT(name.caret(8).x, name.caret(9).x);
    EXPECT_LT(name.caret(9).x, name.caret(6).x);
    EXPECT_LT(name.caret(6).x, name.caret(0).x);

    TextLayout joined, apart, bare, marked;
    joined.set(own, "محمد");
    apart.set(own, "م ح م د");
    EXPECT_LT(joined.size().x, 0.8f * apart.size().x);
    bare.set(own, "ทน");
    marked.set(own, "ที่นี้");  // the signs stand above their letters
    // The marked text has six code points but only two of them are letters with a width of their
    // own.
    EXPECT_NEAR(marked.size().x, bare.size().x, 0.5f);
    // A loop over a literal also visits its closing zero, which the condition leaves out.
    for (const char32_t letter : U"אمกहবதక")
        if (letter) EXPECT_TRUE(own.has(letter)) << static_cast<unsigned>(letter);
}

TEST_F(TextLayoutTest, OnlyValidColourCodesAreAppliedAndHidden) {
    const auto red = Batch::pack(Colour::hex(0xff0000)), half = Batch::pack(Colour::hex(0x00ff00, 128 / 255.0f)),
               plain = Batch::pack(Colour());
    using Colours = std::vector<std::uint32_t>;
    // Codes nest, and [-] returns to the colour before: c is half, d is red again, e is plain. The
    // third [-] has nothing left to close; it is hidden all the same and f stays plain.
    EXPECT_EQ(coloursOf(laidOut("a[ff0000]b[00ff0080]c[-]d[-]e[-]f")), (Colours{plain, red, half, red, plain, plain}));
    EXPECT_EQ(coloursOf(laidOut("[FF0000]unclosed")), Colours(8, red));
    EXPECT_EQ(widthOf("a[ff0000]b[-]c"), widthOf("abc"));
    // A text that is no code must be shown as it stands, so it is as wide as with codes switched
    // off. The last one has six characters between its brackets, but blanks are not hexadecimal
    // digits.
    for (const char* text : {"[ok]", "[12345]", "[gggggg]", "[ff0000", "[", "[]", "[ 1234 ]"}) {
        TextStyle plainText;
        plainText.codes = false;
        EXPECT_EQ(widthOf(text), laidOut(text, plainText).size().x) << text;
    }
}

TEST_F(TextLayoutTest, ATextShrinksIntoItsBoxWithoutTearingWords) {
    const vec2 box(120, 60);
    for (const char* text :
         {"Play", "Last one standing", "Continue the extraordinarily long match", "Incomprehensibilities"}) {
        TextLayout layout;
        layout.fit(font, text, {.size = 30, .width = box.x}, box);
        EXPECT_LE(layout.size().x, box.x + 0.1f) << text;
        EXPECT_LE(layout.size().y, box.y + 0.1f) << text;
        EXPECT_GT(layout.fontSize(), 8) << text;
    }
    TextLayout layout;
    layout.fit(font, "Play", {.size = 30}, box);
    EXPECT_EQ(layout.fontSize(), 30);
    // One word too wide for the box at size 30 has to become smaller, since a second line would
    // tear it.
    layout.fit(font, "Incomprehensible", {.size = 30, .width = box.x}, box);
    EXPECT_EQ(layout.lineCount(), 1);

    // A caption stays on one line as long as it remains readable.
    layout.fit(font, "Last one", {.size = 30}, {80, 60});
    EXPECT_EQ(layout.lineCount(), 1);
    // No width is given for wrapping, yet fit breaks the caption, because on a single line it
    // would become too small to read.
    layout.fit(font, "Last one standing wins the whole match", {.size = 30}, box);
    EXPECT_GT(layout.lineCount(), 1);
    EXPECT_GT(layout.fontSize(), 12);
    EXPECT_LE(layout.size().y, box.y + 0.1f);
    // With endless height the same caption stays on one line and only its size gives way.
    layout.fit(font, "Last one standing wins the whole match", {.size = 30}, {box.x, TextLayout::endless});
    EXPECT_EQ(layout.lineCount(), 1);
}

TEST_F(TextLayoutTest, TheFittingPartEndsAtAWordOrAtLeastAtALetter) {
    const TextStyle wrapped{.size = 20, .width = 100};
    const float line = font.lineHeight() * 20;
    const std::string text = "Every hero finds new skills on the way to the top";
    const std::size_t oneLine = TextLayout::fitting(font, text, wrapped, {100, line});
    const std::size_t twoLines = TextLayout::fitting(font, text, wrapped, {100, 2 * line});
    // The result counts bytes and includes the blank at which the line ends, so the remaining text
    // starts with a word.
    EXPECT_TRUE(text[oneLine - 1] == ' ' && text[twoLines - 1] == ' ');
    EXPECT_LT(oneLine, twoLines);
    EXPECT_EQ(TextLayout::fitting(font, text, wrapped, {100, 20 * line}), text.size());
    // A height of 5 is less than one line, so nothing fits and the result is 0, which a caller
    // that cuts a text into pages must expect.
    EXPECT_EQ(TextLayout::fitting(font, text, wrapped, {100, 5}), 0u);

    // Without wrapping, the text is cut where it leaves the box, but never within the bytes of a letter.
    const std::string name = "Жёлтыйёжик";
    // All ten letters have two bytes, so an odd cut would split one.
    const std::size_t cut = TextLayout::fitting(font, name, {.size = 20}, {60, line});
    EXPECT_GT(cut, 0u);
    EXPECT_EQ(cut % 2, 0u);
    EXPECT_LE(laidOut(name.substr(0, cut), {.size = 20}).size().x, 60);
}

TEST_F(TextLayoutTest, TheCaretStandsBetweenTheLettersOfItsLine) {
    const std::string text = "ab ё\n\nc ";
    const TextLayout layout = laidOut(text);
    EXPECT_EQ(layout.lineCount(), 3);
    EXPECT_LT(layout.caret(0).x, layout.caret(1).x);
    EXPECT_LT(layout.caret(2).x, layout.caret(3).x);  // after a blank
    EXPECT_LT(layout.caret(3).x, layout.caret(5).x);  // after a letter of two bytes
    // Byte 5 is the first line break and still belongs to its line, 6 is the empty line, and 7
    // begins the third.
    EXPECT_GT(layout.caret(5).y, layout.caret(6).y);
    EXPECT_GT(layout.caret(6).y, layout.caret(7).y);
    EXPECT_GT(layout.caret(text.size()).x, layout.caret(text.size() - 1).x);
    EXPECT_GT(laidOut("").size().y, 0);  // an empty input has a caret too
}

TEST_F(TextLayoutTest, BlanksAreEquallyWideBesideAllLetters) {
    // Taking away the letters leaves the width of the blank. Kerning between the blank and V would
    // make the second difference smaller than the first.
    const float usual = widthOf("e n") - widthOf("e") - widthOf("n");
    EXPECT_NEAR(widthOf("e V") - widthOf("e") - widthOf("V"), usual, 0.01f);
}

TEST_F(TextLayoutTest, BrokenTextStillShowsSomething) {
    // In turn: bytes that UTF-8 never uses, letters of two, three and four bytes that lack their
    // last one, and a zero written in two bytes.
    for (const char* broken : {"\xff\xfe", "a\xc3", "\xe4\xb8", "\xf0\x9f\x98", "\xc0\x80"})
        EXPECT_GT(widthOf(broken), 0);
}

TEST_F(TextLayoutTest, EveryLanguageHasItsLettersInItsOwnShapes) {
    const std::pair<const char*, std::u32string_view> all[] = {
        {"en", U"Az09!?⚡😀"}, {"pt", U"ãçõéÁ"},    {"es", U"ñ¿¡ü"},      {"ru", U"ЁжЪщ№«» 5"},
        {"ko", U"한글 뷁"},  {"ja", U"骨直ぁヶ"}, {"zh_cn", U"骨直们"}, {"zh_tw", U"骨直們"},
    };
    for (const auto& [language, letters] : all)
        for (const char32_t letter : letters)
            EXPECT_TRUE(fonts.of(language).has(letter)) << language << " U+" << std::hex << std::uint32_t(letter);
    // Both languages share this code point but draw it differently, so has() alone would not
    // notice a font that serves the wrong shape.
    EXPECT_NE(fonts.of("ja").letter(U'骨').index, fonts.of("zh_cn").letter(U'骨').index);
}

}  // namespace
