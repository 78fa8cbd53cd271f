/*
 * Opens an SDL window with an OpenGL ES 3.0 context, visible or offscreen, and reads and writes
 * image files through SDL_image. `Screen::open` starts the video subsystem and hands it to a
 * `Window`, whose destructor shuts it down again. Images pass through SDL surfaces as RGBA with 4
 * bytes per pixel.
 */
#include <SDL.h>
#include <SDL_image.h>

#include "engine/device/Screen.h"

namespace {

/// A window of SDL's, or, with its offscreen driver, a picture in memory that behaves like one.
class Window final : public Screen {
public:
    // Also cleans up after a failed `open`, when the context or both handles are still null. The
    // context goes before its window, and both before the subsystem.
    ~Window() override {
        if (context_) SDL_GL_DeleteContext(context_);
        if (window_) SDL_DestroyWindow(window_);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    bool open(ivec2 size, const std::string& title, std::uint32_t flags, std::string& why) {
        // SDL reads these attributes when it creates the window and the context, so they have to
        // be set first.
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 0);
        window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                                   SDL_WINDOW_OPENGL | flags);
        if (window_) context_ = SDL_GL_CreateContext(window_);
        // A failed window leaves the context null as well, so this one test covers both steps.
        if (!context_) why = std::string("no OpenGL ES 3.0 on this machine: ") + SDL_GetError();
        return context_ != nullptr;
    }

    ivec2 size() const override {
        ivec2 pixels;
        SDL_GL_GetDrawableSize(window_, &pixels.x, &pixels.y);
        return pixels;
    }
    float pointSize() const override {
        int points = 0;
        SDL_GetWindowSize(window_, &points, nullptr);
        // A window 1440 points wide with 2880 pixels gives 2. A width of 0 gives 1 instead of a
        // division by zero.
        return points > 0 ? static_cast<float>(size().x) / static_cast<float>(points) : 1;
    }
    void present() override { SDL_GL_SwapWindow(window_); }
    void setVsync(bool on) override { SDL_GL_SetSwapInterval(on ? 1 : 0); }
    void keepAwake(bool on) override { on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

private:
    SDL_Window* window_ = nullptr;
    SDL_GLContext context_ = nullptr;
};

/// SDL falls back to drivers that show nothing when there is no display.
bool showsNothing(std::string_view driver) { return driver == "offscreen" || driver == "dummy"; }

}  // namespace

std::unique_ptr<Screen> Screen::open(Kind kind, ivec2 size, const std::string& title, std::string& why) {
    const bool hidden = kind == Kind::offscreen;
    if (hidden) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    const bool started = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    // The hint matters only while the driver is chosen. Left in place, it would send a later
    // visible window offscreen too.
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    if (!started) {
        why = std::string("no display to open a window on: ") + SDL_GetError();
        return nullptr;
    }
    // Made before the remaining checks, so that each return from here on ends the video subsystem
    // through the destructor.
    auto window = std::make_unique<Window>();
    if (!hidden && showsNothing(SDL_GetCurrentVideoDriver())) {
        why = "no display to open a window on";
        return nullptr;
    }
    const std::uint32_t flags = hidden ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    if (!window->open(size, title, flags, why)) return nullptr;
    return window;
}

namespace {
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
}

std::optional<Image> readImage(const std::filesystem::path& file) {
    const Surface loaded(IMG_Load(file.c_str()), SDL_FreeSurface);
    if (!loaded) return std::nullopt;
    // Files come in many pixel formats; RGBA32 has the bytes in the order red, green, blue, alpha
    // on every machine.
    const Surface rgba(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!rgba) return std::nullopt;
    Image image{{rgba->w, rgba->h}, {}};
    // Rows of a surface may be padded, so the pointer advances by the pitch while only width * 4
    // bytes are copied: 12 for a width of 3. The result has no gaps.
    const auto* row = static_cast<const std::uint8_t*>(rgba->pixels);
    for (int y = 0; y < rgba->h; ++y, row += rgba->pitch)
        image.pixels.insert(image.pixels.end(), row, row + rgba->w * 4);
    return image;
}

bool writeImage(const std::filesystem::path& file, const Image& image) {
    // The surface borrows the pixels without copying or freeing them, so `image` needs width *
    // height * 4 bytes and must outlive it. The cast is there because SDL takes a pointer to
    // mutable data; saving only reads it.
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(image.pixels.data()),
                                                             image.size.x, image.size.y, 32, image.size.x * 4,
                                                             SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    return surface && IMG_SavePNG(surface.get(), file.c_str()) == 0;
}
