/*
 * Counts towards a fixed end on the clock; each tick shows what is left and schedules the next
 * one, until `over` is sent.
 */
#include "game/ui/CountDown.h"

#include "engine/widget/Label.h"
#include "game/core/text/Fill.h"

static const Registered<CountDown> registered{"CountDown"};

void CountDown::start(double seconds) {
    left_ = std::llround(seconds * 1000);
    end_ = game().clock().unixMilliseconds() + left_;
    cancel(&CountDown::tick);
    tick();
}

void CountDown::tick() {
    const std::int64_t now = game().clock().unixMilliseconds();
    if (end_ - now > left_) end_ = now + left_;  // the clock was set back
    left_ = std::max<std::int64_t>(end_ - now, 0);
    object().get<Label>()->setText(timeText((left_ + 999) / 1000, form_));
    if (left_ == 0) return over();
    // With 1500 ms left the label shows 2 seconds, and the next tick comes after 500 ms.
    after(static_cast<float>((left_ - 1) % 1000 + 1) / 1000, &CountDown::tick);  // when the current second is over
}
