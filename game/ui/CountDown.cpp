#include "game/ui/CountDown.h"

#include "engine/widget/Label.h"
#include "game/core/Fill.h"

static const Registered<CountDown> registered{"CountDown"};

void CountDown::start(double seconds) {
    end_ = game().clock().unixMilliseconds() + std::llround(seconds * 1000);
    cancel(&CountDown::tick);
    tick();
}

void CountDown::tick() {
    const std::int64_t left = std::max<std::int64_t>(end_ - game().clock().unixMilliseconds(), 0);
    object().get<Label>()->setText(timeText((left + 999) / 1000, form_));
    if (left == 0) return over();
    after(static_cast<float>((left - 1) % 1000 + 1) / 1000, &CountDown::tick);  // when the next second is over
}
