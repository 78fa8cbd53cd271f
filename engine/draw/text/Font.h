#pragma once
#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Pages.h"

class Workshop;

/// The letters of one language: a list of faces, where a letter that the first one lacks comes from the next.
/// A face is opened when its first letter is needed, the large one at once. A letter is drawn when it is first seen
/// at a size.
class Font {
public:
    /// A letter as needed for a layout; its width is in parts of the font size.
    struct Letter {
        std::uint32_t index = 0;  ///< in its face
        std::uint8_t face = 0;
        float advance = 0;
    };
    /// A letter drawn at a size, and where its lower left corner lies from the pen, in pixels.
    struct Drawn {
        Spot spot;
        vec2 at{0}, size{0};
    };
    /// How a letter is drawn: itself, or the outline or shadow behind it.
    struct Look {
        std::uint16_t pixels;       ///< font size
        std::uint16_t outline = 0;  ///< how far the letter is widened, in quarters of a pixel
        std::uint16_t drop = 0;     ///< so many pixels below it, it is drawn once more
        bool operator==(const Look&) const = default;
    };

    Font(Pages& pages, Workshop& workshop, const std::filesystem::path& folder, std::string_view language);
    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    /// "en", "zh_cn"…
    std::string_view language() const;

    const Letter& letter(char32_t code);
    /// The same letter in the typeface of its neighbour, if that has it: digits among Chinese letters look like those.
    Letter letterBeside(char32_t code, const Letter& neighbour);
    /// One letter of a word whose letters join, stack or change places. They are listed from left to right, as seen.
    struct Set {
        Letter letter;
        vec2 shift{0};       ///< from the pen, in parts of the font size
        std::size_t of = 0;  ///< index of the character that it comes from
    };
    std::vector<Set> setWord(std::span<const char32_t> word, bool leftwards);
    /// How far the distance of two letters differs from the first one's advance (negative: closer).
    float kerning(char32_t left, char32_t right);
    /// Heights above and below the base line, and from one base line to the next, in parts of the font size.
    float ascent() const { return 0.95f; }
    float descent() const { return 0.27f; }
    float lineHeight() const { return 1.22f; }

    /// Empty while the letter is still being drawn by the Workshop.
    const Drawn& draw(const Letter& letter, Look look);
    /// Whether any face has the letter; for the asset checker.
    bool has(char32_t code);

private:
    struct Inside;
    std::shared_ptr<Inside> inside_;  // shared, since the Workshop may still be drawing letters when the font ends
};

/// The fonts of the game, one for each language ("en", "zh_cn", "zh_tw", "ja", "ko", "pt", "ru", "es").
class Fonts {
public:
    /// The fonts of the running game.
    Fonts();
    /// `folder` holds the font files.
    Fonts(Pages& pages, Workshop& workshop, std::filesystem::path folder);

    /// The font of the chosen language; English, if none was chosen.
    Font& current();
    /// The same language, without opening its font.
    std::string_view language() const { return current_ ? current_->language() : "en"; }
    /// Texts that were laid out before keep their letters until they are laid out anew.
    void choose(std::string_view language);
    Font& of(std::string_view language);

private:
    Pages& pages_;
    Workshop& workshop_;
    std::filesystem::path folder_;
    std::map<std::string, std::unique_ptr<Font>, std::less<>> fonts_;
    Font* current_ = nullptr;
};
