#pragma once
#include "engine/object/Signal.h"

/// Shows the remaining time in the label beside it: `<CountDown form="{H:02}:{m:02}:{s:02}"/>`. It follows the clock,
/// so it is still right after the app was in the background.
class CountDown : public Component {
public:
    static auto fields() { return Fields{field("form", &CountDown::form_)}; }

    void start(double seconds);
    Signal<> over;

private:
    void tick();

    std::string form_ = "{M}:{s:02}";
    std::int64_t end_ = 0;   // milliseconds since 1970
    std::int64_t left_ = 0;  // milliseconds left when last shown
};
