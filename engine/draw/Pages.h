#pragma once
#include <cstdint>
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

/// Pixels that only come to the pages once they are drawn.
class Pixels {
public:
    /// Where they lie now, fine enough to be shown at so many times their natural size.
    virtual const Spot& at(float zoom) = 0;

protected:
    ~Pixels() = default;
};

/// What a widget wants to know of a picture.
struct Picture {
    Spot spot;
    Pixels* pixels = nullptr;      ///< if it has some that come later
    vec2 size{0};                  ///< natural size in pixels, transparent margins included
    Rect inner{vec2(0), vec2(1)};  ///< the part of that size that has pixels at all, from 0 to 1, y up
    vec4 border{0};                ///< left, top, right, bottom: what a nine-slice keeps unstretched, in pixels

    const Spot& at(float zoom) const { return pixels ? pixels->at(zoom) : spot; }
};

/// The pages of the one texture that holds every picture and every letter, so that a whole frame can be drawn at once
/// whatever its order. This class knows what lies where, and keeps new pixels until the Renderer takes them to the
/// graphics card. Works without one.
class Pages {
public:
    static constexpr int side = 2048;
    static constexpr int largest = side - 12;  ///< side of what can be added with its edge around it
    static constexpr int most = 64;
    /// What lies around the pixels: nothing, or their own edge, for what is stretched or drawn side by side.
    enum class Rim { clear, edge };

    /// Premultiplied pixels with all that lies around them on a page. To put a large one together takes long, but can
    /// be done on any thread.
    struct Sheet {
        ivec2 size, whole;  ///< of the pixels, and with what lies around
        int around;
        std::vector<std::uint32_t> pixels;
    };
    static Sheet sheet(ivec2 size, std::span<const std::uint8_t> rgba, Rim rim = Rim::clear);

    Pages();

    /// Finds room for it and keeps it for the renderer. Empty when all pages are full.
    Picture add(Sheet sheet);
    Picture add(ivec2 size, std::span<const std::uint8_t> rgba) { return add(sheet(size, rgba)); }
    /// Other pixels, as many, in the place of some that were added.
    void replace(const Spot& spot, ivec2 size, std::span<const std::uint8_t> rgba);

    /// A white spot, for areas of plain colour.
    const Picture& white() const { return white_; }
    /// A white disc that fades out towards its rim: shadows, lights, smoke.
    const Picture& glow() const { return glow_; }

    int count() const { return static_cast<int>(pages_.size()); }

    /// Pixels that the renderer has yet to take.
    struct Upload {
        int page;
        ivec2 at, size;
        std::vector<std::uint32_t> pixels;
    };
    std::vector<Upload> takeUploads();

private:
    struct Shelf {
        int top, height, used;
    };
    struct Page {
        std::vector<Shelf> shelves;
        int filled = 0;
    };
    static std::optional<ivec2> place(Page& page, ivec2 size);

    std::vector<Page> pages_;
    std::vector<Upload> uploads_;
    Picture white_, glow_;
};
