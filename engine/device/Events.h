#pragma once
#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/device/Keys.h"

class Screen;

/// One thing that the player or the system did to the app. Points are in interface coordinates: pixels from the centre
/// of the screen, y up.
struct Event {
    enum Kind {
        quit,
        background,
        foreground,
        uncover,  ///< the window's content was lost and must be drawn again
        renew,    ///< so was everything on the graphics card
        press,
        move,
        release,
        hover,
        wheel,
        keyDown,
        keyUp,
        text
    };
    /// The mouse counts as a finger while its button is down.
    static constexpr int mouse = -1;

    Kind kind = quit;
    int finger = 0;
    vec2 at{0};
    vec2 way{0};  ///< of the wheel: how far the content should move, in pixels
    Key key = Key::escape;
    std::string typed{};
};

/// Everything that happened since the last call, in order.
std::vector<Event> takeEvents(const Screen& screen);
/// Sleeps until there is one to take, but for a second at most.
void waitForEvent();
