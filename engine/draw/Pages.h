#pragma once
#include <algorithm>
#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Rect.h"

/// Where pixels lie on the pages.
struct Spot {
    std::uint8_t page = 0;
    std::uint16_t left = 0, top = 0, right = 0, bottom = 0;  ///< in 65536ths of the page's side
    bool isEmpty() const { return left == right; }
};

/// Pixels that are only loaded once they are drawn.
class Pixels {
public:
    /// Where the pixels lie now, detailed enough to be shown at `zoom` times their natural size.
    virtual const Spot& at(float zoom) = 0;

protected:
    ~Pixels() = default;
};

/// What a widget needs to know about a picture.
struct Picture {
    Spot spot;
    Pixels* pixels = nullptr;      ///< if its pixels are loaded later
    vec2 size{0};                  ///< natural size in pixels, including transparent margins
    Rect inner{vec2(0), vec2(1)};  ///< the part of that size that is not transparent margin, from 0 to 1, y up
    vec4 border{0};                ///< left, top, right, bottom: what a nine-slice does not stretch, in pixels

    const Spot& at(float zoom) const { return pixels ? pixels->at(zoom) : spot; }
};

/// The pages of the one texture that holds every picture and every letter, so that a whole frame can be drawn at once,
/// in any order. This class decides what lies where, and keeps new pixels until the Renderer uploads them. It works
/// without a graphics card.
class Pages {
public:
    static constexpr int side = 2048;
    static constexpr int largest = side - 12;  ///< the longest side of a picture that still fits on a page with its rim
    static constexpr int most = 64;
    /// What surrounds the pixels: nothing, or a repeat of their edge, for pictures that are stretched or tiled.
    enum class Rim { clear, edge };

    /// Premultiplied pixels together with their rim. Preparing a large one takes long, but can be done on any thread.
    struct Sheet {
        ivec2 size, whole;  ///< of the pixels alone, and with the rim
        int around;
        std::vector<std::uint32_t> pixels;
    };
    static Sheet sheet(ivec2 size, std::span<const std::uint8_t> rgba, Rim rim = Rim::clear);

    Pages();

    /// Makes the same pixels once more.
    using Again = std::function<std::optional<Sheet>()>;
    /// Finds a place on a page and keeps the pixels for the renderer. Returns an empty picture when all pages are full.
    /// A graphics card may lose everything, so it must be possible to make the pixels again; without `again`, a copy of
    /// them is kept.
    Picture add(Sheet sheet, Again again = {});
    Picture add(ivec2 size, std::span<const std::uint8_t> rgba) { return add(sheet(size, rgba)); }
    /// Replaces the pixels of a picture that was added by others of the same size.
    void replace(const Spot& spot, ivec2 size, std::span<const std::uint8_t> rgba);

    /// A white spot, for areas of plain colour.
    const Picture& white() const { return white_; }
    /// A white disc that fades out towards its rim: shadows, lights, smoke.
    const Picture& glow() const { return glow_; }

    int count() const { return static_cast<int>(pages_.size()); }

    /// Pixels that are still to be uploaded by the renderer.
    struct Upload {
        int page;
        ivec2 at, size;
        std::vector<std::uint32_t> pixels;
    };
    /// Some of them at a time: call it until none is left.
    std::vector<Upload> takeUploads();
    /// The graphics card has lost all pixels: every picture is uploaded anew, at its old place.
    void lose() { lost_ = placed_.size(); }

private:
    /// How far down each column of a page is filled. To the right of the page, all is full.
    struct Page {
        static constexpr int column = 32;  // pixels; narrower ones leave little less empty, but take longer to search
        std::array<std::int16_t, 2 * side / column> filled{};
        Page() { std::fill(filled.begin() + side / column, filled.end(), static_cast<std::int16_t>(side)); }
    };
    struct Placed {
        int page;
        ivec2 at;
        Again again;
    };
    static std::optional<ivec2> place(Page& page, ivec2 size);

    std::vector<Page> pages_;
    std::vector<Upload> uploads_;
    std::vector<Placed> placed_;  // every picture
    std::size_t lost_ = 0;        // so many of them, from the first on, are not on the graphics card any more
    Picture white_, glow_;
};
