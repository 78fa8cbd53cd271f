#include "engine/device/ImageFile.h"

#include <SDL_image.h>

namespace {
using Bitmap = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
}

std::optional<Image> readImage(const std::filesystem::path& file) {
    const Bitmap loaded(IMG_Load(file.c_str()), SDL_FreeSurface);
    if (!loaded) return std::nullopt;
    const Bitmap rgba(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!rgba) return std::nullopt;
    Image image{{rgba->w, rgba->h}, {}};
    const auto* row = static_cast<const std::uint8_t*>(rgba->pixels);
    for (int y = 0; y < rgba->h; ++y, row += rgba->pitch)
        image.pixels.insert(image.pixels.end(), row, row + rgba->w * 4);
    return image;
}

bool writeImage(const std::filesystem::path& file, const Image& image) {
    const Bitmap surface(
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(image.pixels.data()), image.size.x, image.size.y,
                                           32, image.size.x * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    return surface && IMG_SavePNG(surface.get(), file.c_str()) == 0;
}
