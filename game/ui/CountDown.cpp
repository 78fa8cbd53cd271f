#include "game/ui/CountDown.h"

#include <fmt/format.h>

#include "engine/widget/Label.h"

static const Registered<CountDown> registered{"CountDown"};

std::string timeText(std::int64_t seconds, std::string_view form) {
    const std::int64_t minutes = seconds / 60, hours = minutes / 60;
    return fmt::format(fmt::runtime(form), fmt::arg("d", hours / 24), fmt::arg("h", hours % 24), fmt::arg("H", hours),
                       fmt::arg("m", minutes % 60), fmt::arg("M", minutes), fmt::arg("s", seconds % 60));
}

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
