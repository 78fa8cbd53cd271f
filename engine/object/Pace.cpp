#include "engine/object/Pace.h"

#include <cmath>
#include <utility>

#include "engine/object/Game.h"

int Pace::stepsAfter(double seconds) {
    constexpr double step = Game::stepTime;
    constexpr double longest = 0.25;  // after a long halt the game does not race to catch up
    double passed = std::min(seconds, longest);
    usual_ += (std::min(passed, 1.5 * usual_) - usual_) / 16;  // one long halt does not change what is usual
    // On a display whose rate is close to the game's, every picture gets exactly one step. Counting the exact time
    // would now and then give it none or two, which is seen as a stutter. The differences are added up until they make
    // a whole step.
    const bool isEven = std::abs(usual_ - step) < step / 25 && std::abs(passed - step) < step / 2;
    if (isEven) {
        ignored_ += passed - step;
        passed = step;
        if (std::abs(ignored_) >= step) passed += std::exchange(ignored_, 0);
    } else if (std::abs(passed - usual_) < usual_ / 2) {
        // The game wakes a little early or late, but the display shows its pictures at even times.
        uneven_ += passed - usual_;
        passed = usual_ + uneven_ / 16;
        uneven_ -= uneven_ / 16;
    }
    owed_ += passed;
    const auto due = std::max(0L, std::lround(owed_ / step));
    owed_ -= static_cast<double>(due) * step;
    back_ = isEven ? 0 : static_cast<float>(0.5 - owed_ / step);
    return static_cast<int>(due);
}
