#include "engine/draw/text/Font.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ft.h>

#include "engine/base/Assets.h"
#include "engine/base/Log.h"
#include "engine/draw/Workshop.h"
#include "engine/object/Game.h"

namespace {

/// A font file and the range of letters it covers, so that no file is opened in vain.
struct Source {
    std::string_view typeface, part;
    char32_t from, to;
};

/// If several files have a letter, the first one is used.
constexpr Source small[] = {
    {"fredoka", "latin-700", 0x20, 0x2212},        {"fredoka", "latin-ext-700", 0xA0, 0x20C0},
    {"fredoka", "hebrew-700", 0x591, 0xFB4F},      {"nunito", "cyrillic-900", 0x301, 0x2116},
    {"nunito", "cyrillic-ext-900", 0x460, 0xA69F}, {"nunito", "vietnamese-900", 0x102, 0x1EF9},
    {"nunito", "latin-900", 0x20, 0x2212},
};

/// Scripts that players' names may be written in, though no language of the game is.
constexpr Source ofNames[] = {
    {"Arabic", "", 0x600, 0xFEFC},    {"Thaana", "", 0x780, 0x7BF},    {"Devanagari", "", 0x900, 0x97F},
    {"Bengali", "", 0x980, 0x9FF},    {"Gurmukhi", "", 0xA00, 0xA7F},  {"Gujarati", "", 0xA80, 0xAFF},
    {"Oriya", "", 0xB00, 0xB7F},      {"Tamil", "", 0xB80, 0xBFF},     {"Telugu", "", 0xC00, 0xC7F},
    {"Kannada", "", 0xC80, 0xCFF},    {"Malayalam", "", 0xD00, 0xD7F}, {"Sinhala", "", 0xD80, 0xDFF},
    {"Thai", "", 0xE00, 0xE7F},       {"Lao", "", 0xE80, 0xEFF},       {"Myanmar", "", 0x1000, 0x109F},
    {"Khmer", "", 0x1780, 0x17FF},    {"Armenian", "", 0x530, 0x58F},  {"Georgian", "", 0x10A0, 0x1CBF},
    {"Ethiopic", "", 0x1200, 0x139F}, {"", "", 0x250, 0x1FFF},  // Greek, and whatever is rarer
};

/// All other letters. Each language draws them differently, so the file has one face for each.
constexpr const char* large = "NotoSansCJK-Bold.ttc";
constexpr struct {
    std::string_view language;
    int face;
} largeFaces[] = {{"ja", 0}, {"ko", 1}, {"zh_cn", 2}, {"zh_tw", 3}};
constexpr int usualFace = 2;

/// Emoji and other signs that none of them has, as many names have some.
constexpr Source signs{"Symbola", "", 0x2100, 0x1FAFF};

/// Marks that Chinese and Japanese set as wide as a letter, though the Latin faces have them too.
bool isWideMark(char32_t code) { return code == 0x2014 || code == 0x2026 || code == 0x201C || code == 0x201D; }

/// Widens a letter by so many pixels on each side, where it needs as much free room.
void widen(std::vector<std::uint8_t>& grey, int width, float by) {
    const std::vector<std::uint8_t> thin = grey;
    const int reach = static_cast<int>(std::ceil(by)), edge = reach * (width + 1);
    for (int y = -reach; y <= reach; ++y)
        for (int x = -reach; x <= reach; ++x) {
            const float beyond = std::max(std::hypot(static_cast<float>(x), static_cast<float>(y)) - by, 0.0f);
            if (beyond >= 1) continue;
            const auto lost = static_cast<std::uint8_t>(255 * beyond);
            const std::uint8_t* const from = thin.data() + edge;
            std::uint8_t* const to = grey.data() + edge + y * width + x;
            for (std::size_t i = 0; i < thin.size() - 2 * edge; ++i)
                to[i] = std::max<std::uint8_t>(to[i], from[i] > lost ? from[i] - lost : 0);
        }
}

}  // namespace

struct Font::Inside : std::enable_shared_from_this<Inside> {
    /// A font file, opened when first needed.
    struct Face {
        std::filesystem::path file;
        int index;
        std::string_view typeface;
        char32_t from, to;
        bool tried = false;
        FT_Face face = nullptr;
        hb_font_t* spacing = nullptr;  // none for the CJK file, whose letters stand in equal boxes
    };

    Inside(Pages& to, Workshop& from) : pages(to), workshop(from) { FT_Init_FreeType(&library); }
    ~Inside() {
        for (Face& one : faces) {
            hb_font_destroy(one.spacing);
            if (one.face) FT_Done_Face(one.face);
        }
        FT_Done_FreeType(library);
    }
    Inside(const Inside&) = delete;
    Inside& operator=(const Inside&) = delete;

    FT_Face open(Face& one);
    std::optional<Letter> findIn(std::size_t face, char32_t code);
    Letter find(char32_t code);
    float measure(hb_font_t* spacing, char32_t left, char32_t right, float advance);
    /// A letter as grey pixels, and their place relative to the pen.
    struct Shape {
        std::vector<std::uint8_t> grey;
        ivec2 size{0}, at{0};
        Pages::Sheet sheet() const;
    };
    Shape render(const Letter& letter, Look look);
    /// A letter that was drawn, or is being drawn.
    struct Entry {
        Drawn drawn;
        bool isMade = false, isOrdered = false;
    };
    void make(Entry& entry, const Letter& letter, Look look);
    void take(Entry& entry, const Shape& shape, const Pages::Again& again);

    Pages& pages;
    Workshop& workshop;
    std::mutex lock;  // guards FreeType's state, since the Workshop's thread draws letters too
    FT_Library library = nullptr;
    std::vector<Face> faces;
    std::string language;
    bool wideMarks = false;

    // Most letters of most texts have codes below this, and are looked up in plain arrays.
    static constexpr char32_t common = 0x80;
    std::array<std::optional<Letter>, common> commonLetters;
    std::unordered_map<char32_t, Letter> letters;
    std::unordered_map<std::uint64_t, Letter> lettersBeside;  // by the neighbour's face and the letter's code
    std::array<std::vector<float>, common> commonKernings;    // a row for each left letter, made when first needed
    std::unordered_map<std::uint64_t, float> kernings;

    /// All letters drawn in one look. A text uses few looks, one after the other.
    struct Sheet {
        Look look;
        std::unordered_map<std::uint32_t, Entry> letters;
        /// The letters of the first face once more, by index: nearly all letters of a text are among them.
        std::array<const Drawn*, 256> first{};
    };
    std::vector<std::unique_ptr<Sheet>> sheets;
    Sheet* sheet = nullptr;
};

Font::Font(Pages& pages, Workshop& workshop, const std::filesystem::path& folder, std::string_view language)
    : inside_(std::make_shared<Inside>(pages, workshop)) {
    inside_->language = language;
    const auto add = [this](const std::filesystem::path& file, const Source& source) {
        inside_->faces.push_back({file, 0, source.typeface, source.from, source.to});
    };
    for (const Source& one : small) {
        const std::string typeface(one.typeface), part(one.part);
        add(folder / (typeface + "-" + part + "-normal.woff2"), one);
    }
    for (const Source& one : ofNames) add(folder / ("NotoSans" + std::string(one.typeface) + "-Bold.ttf"), one);
    int face = usualFace;
    for (const auto& one : largeFaces)
        if (one.language == language) face = one.face;
    inside_->faces.push_back({folder / large, face, "CJK", 0x20, 0x10FFFF});
    inside_->wideMarks = language == "ja" || language.starts_with("zh");
    inside_->open(inside_->faces.back());  // takes too long for a frame in which a text needs it
    add(folder / "Symbola_hint.ttf", signs);
}

Font::~Font() = default;

FT_Face Font::Inside::open(Face& one) {
    if (std::exchange(one.tried, true)) return one.face;
    if (FT_New_Face(library, one.file.c_str(), one.index, &one.face) != 0) {
        fault(one.file.string() + ": no such font, or none that can be read");
        return one.face = nullptr;
    }
    if (one.typeface == "CJK") return one.face;
    hb_face_t* const tables = hb_ft_face_create_referenced(one.face);
    one.spacing = hb_font_create(tables);
    hb_face_destroy(tables);
    return one.face;
}

std::optional<Font::Letter> Font::Inside::findIn(std::size_t face, char32_t code) {
    if (code < faces[face].from || code > faces[face].to) return std::nullopt;
    const std::scoped_lock hold(lock);
    const FT_Face opened = open(faces[face]);
    const FT_UInt index = opened ? FT_Get_Char_Index(opened, code) : 0;
    if (!index) return std::nullopt;
    FT_Load_Glyph(opened, index, FT_LOAD_NO_SCALE);
    return Letter{index, static_cast<std::uint8_t>(face),
                  static_cast<float>(opened->glyph->metrics.horiAdvance) / static_cast<float>(opened->units_per_EM)};
}

Font::Letter Font::Inside::find(char32_t code) {
    const std::size_t first = wideMarks && isWideMark(code) ? faces.size() - 2 : 0;
    for (std::size_t i = first; i < faces.size(); ++i)
        if (const auto found = findIn(i, code)) return *found;
    // A letter that no face has shows as the font's box for missing letters; codes without width stay invisible.
    const bool isNothing = code < ' ' || code == 0x200B || code == 0x200D || code == 0xFE0F;
    return {0, 0, isNothing ? 0 : 0.6f};
}

const Font::Letter& Font::letter(char32_t code) {
    if (code < Inside::common) {
        auto& known = inside_->commonLetters[code];
        if (!known) known = inside_->find(code);
        return *known;
    }
    const auto [known, isNew] = inside_->letters.try_emplace(code);
    if (isNew) known->second = inside_->find(code);
    return known->second;
}

bool Font::has(char32_t code) { return letter(code).index != 0; }

std::string_view Font::language() const { return inside_->language; }

Font::Letter Font::letterBeside(char32_t code, const Letter& neighbour) {
    const auto& faces = inside_->faces;
    const std::string_view typeface = faces[neighbour.face].typeface;
    const Letter& usual = letter(code);
    if (faces[usual.face].typeface == typeface) return usual;
    const auto [known, isNew] = inside_->lettersBeside.try_emplace(std::uint64_t(neighbour.face) << 32 | code, usual);
    for (std::size_t i = 0; isNew && i < faces.size(); ++i) {
        const auto found = faces[i].typeface == typeface ? inside_->findIn(i, code) : std::nullopt;
        if (!found) continue;
        known->second = *found;
        break;
    }
    return known->second;
}

std::vector<Font::Set> Font::setWord(std::span<const char32_t> word, bool leftwards) {
    const Letter& first = letter(word.front());
    std::vector<Set> out;
    hb_font_t* const shapes = inside_->faces[first.face].spacing;
    if (!shapes) {
        for (std::size_t i = 0; i < word.size(); ++i) out.push_back({letter(word[i]), vec2(0), i});
        return out;
    }
    hb_buffer_t* const row = hb_buffer_create();
    for (std::size_t i = 0; i < word.size(); ++i) hb_buffer_add(row, word[i], static_cast<unsigned>(i));
    hb_buffer_set_content_type(row, HB_BUFFER_CONTENT_TYPE_UNICODE);
    hb_buffer_set_direction(row, leftwards ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_guess_segment_properties(row);
    {
        const std::scoped_lock hold(inside_->lock);
        hb_shape(shapes, row, nullptr, 0);
    }
    unsigned count = 0;
    const hb_glyph_info_t* const letters = hb_buffer_get_glyph_infos(row, &count);
    const hb_glyph_position_t* const places = hb_buffer_get_glyph_positions(row, &count);
    const float units = static_cast<float>(hb_face_get_upem(hb_font_get_face(shapes)));
    constexpr float highest = 0.5f;  // a name that heaps up marks would otherwise reach over the lines around it
    for (unsigned i = 0; i < count; ++i) {
        const std::size_t of = letters[i].cluster;
        // A character that this face lacks, such as a mark between two names, comes from another face.
        const Letter drawn = letters[i].codepoint ? Letter{letters[i].codepoint, first.face,
                                                           static_cast<float>(places[i].x_advance) / units}
                                                  : letter(word[of]);
        const vec2 shift = vec2(places[i].x_offset, places[i].y_offset) / units;
        out.push_back({drawn, {shift.x, std::clamp(shift.y, -highest, highest)}, of});
    }
    hb_buffer_destroy(row);
    return out;
}

float Font::kerning(char32_t left, char32_t right) {
    if (left == ' ' || right == ' ') return 0;  // the fonts move a V so far over the blank that words run together
    const Letter& first = letter(left);
    hb_font_t* const spacing = inside_->faces[first.face].spacing;
    if (!spacing || first.face != letter(right).face) return 0;
    if (left < Inside::common && right < Inside::common) {
        std::vector<float>& row = inside_->commonKernings[left];
        if (row.empty()) row.resize(Inside::common, std::numeric_limits<float>::quiet_NaN());
        if (std::isnan(row[right])) row[right] = inside_->measure(spacing, left, right, first.advance);
        return row[right];
    }
    const auto [known, isNew] = inside_->kernings.try_emplace(std::uint64_t(left) << 32 | right);
    if (isNew) known->second = inside_->measure(spacing, left, right, first.advance);
    return known->second;
}

/// Sets two letters side by side to see how much closer than their advance they come.
float Font::Inside::measure(hb_font_t* spacing, char32_t left, char32_t right, float advance) {
    const std::scoped_lock hold(lock);
    hb_buffer_t* const pair = hb_buffer_create();
    hb_buffer_add(pair, left, 0);
    hb_buffer_add(pair, right, 1);
    hb_buffer_set_content_type(pair, HB_BUFFER_CONTENT_TYPE_UNICODE);
    hb_buffer_guess_segment_properties(pair);
    const hb_feature_t apart{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    hb_shape(spacing, pair, &apart, 1);
    unsigned count = 0;
    const hb_glyph_position_t* const places = hb_buffer_get_glyph_positions(pair, &count);
    const float units = static_cast<float>(hb_face_get_upem(hb_font_get_face(spacing)));
    const float closer = count == 2 ? static_cast<float>(places[0].x_advance) / units - advance : 0;
    hb_buffer_destroy(pair);
    return closer;
}

const Font::Drawn& Font::draw(const Letter& letter, Look look) {
    Inside::Sheet*& sheet = inside_->sheet;
    if (!sheet || sheet->look != look) {
        auto& sheets = inside_->sheets;
        auto known = std::ranges::find(sheets, look, [](const auto& one) { return one->look; });
        if (known == sheets.end()) known = sheets.insert(known, std::make_unique<Inside::Sheet>(look));
        sheet = known->get();
    }
    const Drawn** const first =
        letter.face == 0 && letter.index < sheet->first.size() ? &sheet->first[letter.index] : nullptr;
    if (first && *first) return **first;
    Inside::Entry& entry = sheet->letters[std::uint32_t(letter.face) << 24 | letter.index];
    if (!entry.isMade) inside_->make(entry, letter, look);
    if (first && entry.isMade) *first = &entry.drawn;
    return entry.drawn;
}

void Font::Inside::make(Entry& entry, const Letter& letter, Look look) {
    const auto again = [font = weak_from_this(), letter, look]() -> std::optional<Pages::Sheet> {
        const auto inside = font.lock();
        return inside ? std::optional(inside->render(letter, look).sheet()) : std::nullopt;
    };
    const auto work = [inside = shared_from_this(), &entry, letter, look, again] {
        return [inside, &entry, shape = inside->render(letter, look), again] { inside->take(entry, shape, again); };
    };
    workshop.make(work, std::exchange(entry.isOrdered, true));
}

Font::Inside::Shape Font::Inside::render(const Letter& letter, Look look) {
    const std::scoped_lock hold(lock);
    const FT_Face face = open(faces[letter.face]);
    if (!face || FT_Set_Pixel_Sizes(face, 0, look.pixels) != 0) return {};
    if (FT_Load_Glyph(face, letter.index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP | FT_LOAD_RENDER) != 0) return {};
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    const ivec2 inner(bitmap.width, bitmap.rows);
    if (inner.x == 0 || inner.y == 0) return {};
    const float outline = static_cast<float>(look.outline) / 4;
    // One free pixel around the letter keeps its edge soft wherever it is drawn.
    const int margin = 1 + static_cast<int>(std::ceil(outline));
    Shape drawn;
    drawn.size = inner + 2 * margin + ivec2(0, look.drop);
    drawn.at = {face->glyph->bitmap_left - margin, face->glyph->bitmap_top - inner.y - margin - look.drop};
    drawn.grey.resize(static_cast<std::size_t>(drawn.size.x) * drawn.size.y);
    for (int y = 0; y < inner.y; ++y)
        std::copy_n(bitmap.buffer + y * bitmap.pitch, inner.x,
                    drawn.grey.begin() + static_cast<std::ptrdiff_t>(y + margin) * drawn.size.x + margin);
    if (outline > 0) widen(drawn.grey, drawn.size.x, outline);
    const std::size_t below = static_cast<std::size_t>(look.drop) * drawn.size.x;
    for (std::size_t i = drawn.grey.size(); below > 0 && i-- > below;)
        drawn.grey[i] = std::max(drawn.grey[i], drawn.grey[i - below]);
    return drawn;
}

Pages::Sheet Font::Inside::Shape::sheet() const {
    std::vector<std::uint8_t> rgba(grey.size() * 4);
    for (std::size_t i = 0; i < rgba.size(); ++i) rgba[i] = grey[i / 4];
    return Pages::sheet(size, rgba);
}

void Font::Inside::take(Entry& entry, const Shape& shape, const Pages::Again& again) {
    if (std::exchange(entry.isMade, true) || shape.grey.empty()) return;
    entry.drawn = {pages.add(shape.sheet(), again).spot, shape.at, shape.size};
}

Fonts::Fonts()
    : Fonts(Game::current().part<Pages>(), Game::current().part<Workshop>(),
            Game::current().part<Assets>().root() / "fonts") {}

Fonts::Fonts(Pages& pages, Workshop& workshop, std::filesystem::path folder)
    : pages_(pages), workshop_(workshop), folder_(std::move(folder)) {}

Font& Fonts::current() {
    if (!current_) choose("en");
    return *current_;
}

void Fonts::choose(std::string_view language) { current_ = &of(language); }

Font& Fonts::of(std::string_view language) {
    const auto known = fonts_.find(language);
    if (known != fonts_.end()) return *known->second;
    return *fonts_.emplace(language, std::make_unique<Font>(pages_, workshop_, folder_, language)).first->second;
}
