#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Rect.h"

/// A rectangle of pixels on one of the pages, and what a widget wants to know of the picture there.
struct Picture {
    std::uint8_t page = 0;
    std::uint16_t left = 0, top = 0, right = 0, bottom = 0;  ///< in the page, in 65536ths of its side
    vec2 size{0};                                            ///< natural size in pixels, transparent margins included
    Rect inner{vec2(0), vec2(1)};  ///< the part of that size that has pixels at all, from 0 to 1, y up
    vec4 border{0};                ///< left, top, right, bottom: what a nine-slice keeps unstretched, in pixels
};

/// The pages of the one texture that holds every picture and every letter, so that a whole frame can be drawn at once
/// whatever its order. This class knows which picture lies where, and keeps new pixels until the Renderer takes them to
/// the graphics card. Works without one.
class Pages {
public:
    static constexpr int side = 2048;
    static constexpr int most = 64;

    Pages();

    /// A page whose pixels are a file of `side` × `side` premultiplied RGBA; it is read when the renderer next draws.
    int addFile(std::filesystem::path file);
    /// Finds room for a picture and keeps its premultiplied pixels for the renderer. Empty when all pages are full.
    Picture add(ivec2 size, std::span<const std::uint8_t> rgba);
    /// Other pixels, as many, in the place of a picture that was added.
    void replace(const Picture& picture, std::span<const std::uint8_t> rgba);
    /// The picture that lies in those pixels of a page.
    static Picture pictureAt(int page, ivec2 at, ivec2 size);

    /// A white spot, for areas of plain colour.
    const Picture& white() const { return white_; }
    /// A white disc that fades out towards its rim: shadows, lights, smoke.
    const Picture& glow() const { return glow_; }

    int count() const { return static_cast<int>(pages_.size()); }

    /// Pixels that the renderer has yet to take.
    struct Upload {
        int page;
        ivec2 at, size;
        std::vector<std::uint8_t> rgba;
        std::filesystem::path file;  // instead of pixels: the whole page
    };
    std::vector<Upload> takeUploads();

private:
    struct Shelf {
        int top, height, used;
    };
    struct Page {
        bool shared = false;  // holds single pictures and letters, not a file
        std::vector<Shelf> shelves;
        int filled = 0;
    };
    std::optional<ivec2> place(Page& page, ivec2 size);
    void upload(int page, ivec2 at, ivec2 size, std::span<const std::uint8_t> rgba);

    std::vector<Page> pages_;
    std::vector<Upload> uploads_;
    Picture white_, glow_;
};
