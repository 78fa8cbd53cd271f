#pragma once
#include "engine/object/Signal.h"

/// A span of time as a text: `timeText(90061, "{H:02}h:{m:02}m:{s:02}s")` is "25h:01m:01s". d, h, m and s are its days,
/// hours, minutes and seconds; H and M are all of its hours and minutes.
std::string timeText(std::int64_t seconds, std::string_view form);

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
    std::int64_t end_ = 0;  // milliseconds since 1970
};
