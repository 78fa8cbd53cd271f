#include "game/combat/Flight.h"

namespace {

/// Flies out, turns round at the end of its range or at a wall, and comes back a little farther than it left.
class Boomerang final : public Flight {
public:
    void onFixedStep() override {
        constexpr float beyond = -1;
        goAhead(shot().trajectory == Trajectory_Around ? 0 : step());
        shot().flown += isComingBack_ ? -step() : step();
        if (!isComingBack_ && shot().flown >= shot().range) turnBack();
        if (isComingBack_ && shot().flown <= beyond) return vanish();
        steer();
        grow();
    }

private:
    void onWall(Collider&) override {
        if (!isComingBack_) turnBack();
    }
    void turnBack() {
        isComingBack_ = true;
        shot().setHeading(shot().heading() + 180);
    }

    bool isComingBack_ = false;
};

const Registered<Boomerang> registered{"Boomerang"};

}  // namespace
