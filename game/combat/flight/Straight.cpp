#include "game/combat/Flight.h"

namespace {

/// Flies ahead until something stops it.
class Straight final : public Flight {
public:
    void onFixedStep() override { fly(); }
};

/// The same, swaying from side to side.
class Swaying final : public Flight {
public:
    void onFixedStep() override {
        constexpr int quarter = 5, whole = 4 * quarter;
        constexpr float turn = 6;
        if (age_ < whole) shot().setHeading(shot().heading() + (age_ < quarter || age_ >= 3 * quarter ? -turn : turn));
        age_ = age_ < whole ? age_ + 1 : 0;
        fly();
    }
};

/// The same, growing to twice its size.
class Growing final : public Flight {
public:
    void onFixedStep() override {
        constexpr float growth = 1.05f, largest = 2;
        if (age_++ == 0) shot().size = transform().scale();
        transform().setScale(glm::min(transform().scale() * growth, shot().size * largest));
        fly();
    }
};

const Registered<Straight> straight{"Straight"};
const Registered<Swaying> swaying{"Swaying"};
const Registered<Growing> growing{"Growing"};

}  // namespace
