#pragma once
#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/device/Keys.h"

class Screen;

/// One thing that the player or the system did to the app. Points are those of the interface: pixels from the centre of
/// the screen, y up.
struct Event {
    enum Kind { quit, background, foreground, uncover, press, move, release, hover, wheel, keyDown, keyUp, text };
    /// `uncover`: what the screen showed is gone. The mouse with its button down is a finger too.
    static constexpr int mouse = -1;

    Kind kind = quit;
    int finger = 0;
    vec2 at{0};
    vec2 way{0};  ///< of the wheel, in pixels that the content shall move
    Key key = Key::escape;
    std::string typed{};
};

/// Everything that happened since the last call, in its order.
std::vector<Event> takeEvents(const Screen& screen);
