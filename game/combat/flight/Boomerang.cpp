#include "game/combat/Flight.h"

namespace {

/// Flies out, turns round at the end of its range or at a wall, and comes back a little farther than it left.
class Boomerang final : public Flight {
public:
    void onFixedStep() override {
        constexpr float beyond = -1;
        if (!isComingBack_) return fly();
        if (shot().flown <= beyond) return vanish();
        go(true);
    }

private:
    void onRange() override { turnBack(); }
    void onWall() override {
        if (!isComingBack_) turnBack();
    }
    bool bounces() const override { return false; }
    void turnBack() {
        isComingBack_ = true;
        shot().setHeading(shot().heading() + 180);
    }

    bool isComingBack_ = false;
};

const Registered<Boomerang> registered{"Boomerang"};

}  // namespace
