#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/base/Rect.h"

/// What the game is drawn on, with a GL ES 3.0 context that is current on the thread that opened it.
/// One kind is a window that a player sees, the other an invisible one for tests and pictures, which needs neither
/// a display nor a graphics card.
class Screen {
public:
    enum class Kind { window, offscreen };

    /// None when there is no display or no GL; `why` then says so in one line.
    static std::unique_ptr<Screen> open(Kind kind, ivec2 size, const std::string& title, std::string& why);
    virtual ~Screen() = default;
    /// Shows a box with a message and waits until it is closed, for players to whom no window opens.
    static void tell(const std::string& title, const std::string& text);

    /// Size in pixels. It can change between frames, since the player may turn the phone or resize the window.
    virtual ivec2 size() const = 0;
    /// Pixels per point, the unit of mouse positions: more than 1 on high-density displays.
    virtual float pointSize() const = 0;
    /// Shows what was drawn.
    virtual void present() = 0;
    /// Keeps showing the last picture, when the next one would look the same.
    void keep() { ++pictures_; }
    /// Pictures shown so far, and how many the display can show in a second.
    std::uint64_t pictures() const { return pictures_; }
    virtual int rate() const = 0;
    /// Whether `present` waits for the display's next refresh.
    virtual void setVsync(bool on) = 0;
    /// Keeps the display from going to sleep.
    virtual void keepAwake(bool on) = 0;
    /// The player is typing into that part of the interface: a phone then shows its keyboard, and a desktop lets
    /// Chinese or Japanese be composed there. Without one, keys are only keys, so W, A, S and D move the hero in every
    /// language.
    virtual void takeText(const std::optional<Rect>& line) = 0;
    /// Whether the player can type. The back key of a phone closes its keyboard.
    virtual bool takesText() const = 0;

protected:
    std::uint64_t pictures_ = 0;
};
