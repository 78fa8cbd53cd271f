#include "engine/device/Screen.h"

#include <SDL.h>

namespace {

/// An SDL window, or with SDL's offscreen driver a picture in memory that behaves like one.
class Window final : public Screen {
public:
    ~Window() override {
        if (window_ && SDL_GL_GetCurrentWindow() == window_)
            context_ = SDL_GL_GetCurrentContext();  // a phone may have replaced the first one
        if (context_) SDL_GL_DeleteContext(context_);
        if (window_) SDL_DestroyWindow(window_);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    bool open(ivec2 size, const std::string& title, std::uint32_t flags, std::string& why) {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 16);
        SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 0);
        // Multisampling smooths the edges of walls. Offscreen, where the CPU draws, it would only take time.
        const int samples = flags & SDL_WINDOW_HIDDEN ? 0 : 4;
        if (!openWith(samples, size, title, flags) && samples > 0) openWith(0, size, title, flags);
        takeText({});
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
        return points > 0 ? static_cast<float>(size().x) / static_cast<float>(points) : 1;
    }
    void present() override {
        SDL_GL_SwapWindow(window_);
        ++pictures_;
    }
    int rate() const override {
        SDL_DisplayMode mode{};
        constexpr int usual = 60;
        const bool isKnown = SDL_GetCurrentDisplayMode(std::max(0, SDL_GetWindowDisplayIndex(window_)), &mode) == 0;
        return isKnown && mode.refresh_rate > 0 ? mode.refresh_rate : usual;
    }
    void setVsync(bool on) override { SDL_GL_SetSwapInterval(on ? 1 : 0); }
    void keepAwake(bool on) override { on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }
    void takeText(const std::optional<Rect>& line) override {
        if (!line) return SDL_StopTextInput();
        const vec2 corner = vec2(size()) / 2.0f + vec2(line->min.x, -line->max.y);
        const ivec2 at = corner / pointSize(), extent = line->size() / pointSize();
        const SDL_Rect place{at.x, at.y, extent.x, extent.y};
        SDL_SetTextInputRect(&place);
        SDL_StartTextInput();
    }
    bool takesText() const override { return SDL_IsTextInputActive(); }

private:
    bool openWith(int samples, ivec2 size, const std::string& title, std::uint32_t flags) {
        if (window_) SDL_DestroyWindow(window_);
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
        window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                                   SDL_WINDOW_OPENGL | flags);
        if (window_) context_ = SDL_GL_CreateContext(window_);
        return context_ != nullptr;
    }

    SDL_Window* window_ = nullptr;
    SDL_GLContext context_ = nullptr;
};

/// Without a display, SDL falls back to drivers that show nothing.
bool showsNothing(std::string_view driver) { return driver == "offscreen" || driver == "dummy"; }

}  // namespace

std::unique_ptr<Screen> Screen::open(Kind kind, ivec2 size, const std::string& title, std::string& why) {
    // The back key of a phone closes a panel, or warns before it closes the game. Left to the system, it would just
    // close the game.
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());  // which the desktop shows where it sets the volume of each program
    // Or each touch would also be reported as a click, and on phones each click as a touch: all is tapped twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // Japanese or Chinese letters that are still being composed appear in a small window of the system.
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");
    const bool hidden = kind == Kind::offscreen;
    if (hidden) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    const bool started = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    if (!started) {
        why = std::string("no display to open a window on: ") + SDL_GetError();
        return nullptr;
    }
    auto window = std::make_unique<Window>();
    if (!hidden && showsNothing(SDL_GetCurrentVideoDriver())) {
        why = "no display to open a window on";
        return nullptr;
    }
    const std::uint32_t flags = hidden ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    if (!window->open(size, title, flags, why)) return nullptr;
    return window;
}

void Screen::tell(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}
