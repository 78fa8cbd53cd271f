#pragma once
#include "engine/object/Signal.h"

/// Shows in the label beside it how long something still lasts: `<CountDown form="{H:02}:{m:02}:{s:02}"/>`. It goes by
/// the clock, so it is right after the app was away.
class CountDown : public Component {
public:
    static auto fields() { return Fields{field("form", &CountDown::form_)}; }

    void start(double seconds);
    Signal<> over;

private:
    void tick();

    std::string form_ = "{M}:{s:02}";
    std::int64_t end_ = 0;   // milliseconds since 1970
    std::int64_t left_ = 0;  // milliseconds, when it was last shown
};
