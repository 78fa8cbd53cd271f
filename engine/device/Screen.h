#pragma once
#include <memory>
#include <string>

#include "engine/base/Maths.h"

/// What the game is drawn on, with a GL ES 3.0 context that is current on the thread that opened it.
/// One kind is a window that a player sees, the other an invisible one for tests and pictures, which needs neither
/// a display nor a graphics card.
class Screen {
public:
    enum class Kind { window, offscreen };

    /// None when there is no display or no GL; `why` then says so in one line.
    static std::unique_ptr<Screen> open(Kind kind, ivec2 size, const std::string& title, std::string& why);
    virtual ~Screen() = default;

    /// Size in pixels. It may differ from frame to frame, since the player can turn the phone or pull the window.
    virtual ivec2 size() const = 0;
    /// Pixels in a point, the unit of mouse positions: more than 1 on dense displays.
    virtual float pointSize() const = 0;
    /// Shows what was drawn.
    virtual void present() = 0;
    /// Leaves the last picture, since the next one would look alike.
    void keep() { ++pictures_; }
    /// Pictures shown so far, and how many the display can show in a second.
    std::uint64_t pictures() const { return pictures_; }
    virtual int rate() const = 0;
    /// Lets `present` wait for the display's next picture.
    virtual void setVsync(bool on) = 0;
    /// Keeps the display from falling asleep.
    virtual void keepAwake(bool on) = 0;
    /// Whether the player writes: a phone then shows its keyboard, a desktop lets Chinese or Japanese be composed. At
    /// all other times keys are only keys, and W, A, S and D move the hero in every language.
    virtual void takeText(bool on) = 0;

protected:
    std::uint64_t pictures_ = 0;
};
