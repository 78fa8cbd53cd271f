#include "game/combat/Flight.h"

namespace {

/// Flies out, turns round at the end of its range or at a wall, and comes back the way it went, and a little farther.
class Boomerang final : public Flight {
public:
    void onFixedStep() override {
        constexpr float beyond = -1;
        if (!isComingBack_) {
            fly();
            if (!isComingBack_) way_.push_back(shot().heading());
            return;
        }
        if (shot().flown <= beyond) return vanish();
        if (!orbits() && !way_.empty()) {
            shot().setHeading(way_.back() + 180);
            way_.pop_back();
        }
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

    std::vector<float> way_;  // its heading in each step
    bool isComingBack_ = false;
};

const Registered<Boomerang> registered{"Boomerang"};

}  // namespace
