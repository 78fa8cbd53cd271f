/*
 * Loads pictures into plain RGBA bytes and saves them as PNG, through SDL surfaces. Reading first
 * parses width and height from the file's head by hand, and lets SDL_image decode the file only if
 * both are within the limit. A failure at any stage gives an empty result.
 */
#include "engine/device/ImageFile.h"

#include <SDL_image.h>

#include <fstream>

namespace {

using Bitmap = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

/// Reads the first bytes of a file as numbers, the highest byte first.
class Head {
public:
    explicit Head(const std::filesystem::path& file) : in_(file, std::ios::binary) {}

    // At the end of the file, get() gives -1 and the byte counts as 0xFF, so a result holds only
    // while isOver() is false.
    std::uint32_t number(int bytes) {
        std::uint32_t value = 0;
        while (bytes-- > 0) value = value << 8 | static_cast<std::uint8_t>(in_.get());
        return value;
    }
    void skip(std::uint32_t bytes) { in_.seekg(bytes, std::ios::cur); }
    bool isOver() const { return !in_; }

private:
    std::ifstream in_;
};

/// The width and height of a JPEG, whose first two bytes were read. They stand in the segment that begins its content.
std::optional<std::pair<std::uint32_t, std::uint32_t>> sizeOfJpeg(Head& head) {
    while (!head.isOver()) {
        const std::uint32_t kind = head.number(2), length = head.number(2);
        const bool isTable = kind == 0xFFC4 || kind == 0xFFC8 || kind == 0xFFCC;
        if (kind < 0xFFC0 || length < 2) break;
        if (kind > 0xFFCF || isTable) {
            // The length includes its own two bytes: 16 means 14 more to skip. Below 2 the
            // subtraction would wrap around, which is why the loop gave up above.
            head.skip(length - 2);
            continue;
        }
        head.skip(1);
        const std::uint32_t height = head.number(2), width = head.number(2);
        return std::pair(width, height);
    }
    return std::nullopt;
}

/// A small file can hold a picture that fills the memory, so its size is read first.
bool isReasonable(const std::filesystem::path& file) {
    constexpr std::uint32_t png = 0x89504E47, jpeg = 0xFFD8, longest = 8192;
    Head head(file);
    std::optional<std::pair<std::uint32_t, std::uint32_t>> size;
    if (const std::uint32_t mark = head.number(2); mark == jpeg) {
        size = sizeOfJpeg(head);
    } else if ((mark << 16 | head.number(2)) == png) {
        // Passes the other four bytes of the signature, then the length and type of the first
        // chunk, four each.
        head.skip(12);
        const std::uint32_t width = head.number(4), height = head.number(4);
        size.emplace(width, height);
    }
    return size && !head.isOver() && size->first <= longest && size->second <= longest;
}

}  // namespace

std::optional<Image> readImage(const std::filesystem::path& file) {
    if (!isReasonable(file)) return std::nullopt;
    const Bitmap loaded(IMG_Load(file.c_str()), SDL_FreeSurface);
    if (!loaded) return std::nullopt;
    const Bitmap rgba(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!rgba) return std::nullopt;
    Image image{{rgba->w, rgba->h}, {}};
    const auto* row = static_cast<const std::uint8_t*>(rgba->pixels);
    // Rows may be padded, so pitch can exceed w * 4 and the pixels can't be copied in one piece.
    for (int y = 0; y < rgba->h; ++y, row += rgba->pitch)
        image.pixels.insert(image.pixels.end(), row, row + rgba->w * 4);
    return image;
}

bool writeImage(const std::filesystem::path& file, const Image& image) {
    // The surface borrows the image's pixels, which saving only reads, hence the cast.
    const Bitmap surface(
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(image.pixels.data()), image.size.x, image.size.y,
                                           32, image.size.x * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    return surface && IMG_SavePNG(surface.get(), file.c_str()) == 0;
}
