#include "engine/motion/Tween.h"
#include "game/combat/Flight.h"

namespace {

/// A cut through the air that stands still at the end of its range, harmless, and fades.
class Crescent final : public Flight {
public:
    void onFixedStep() override {
        steer();
        grow();
        goAhead(step());
        shot().flown += step();
        if (shot().flown < shot().range) return;
        constexpr float fading = 0.5f;
        rest();
        setTouchable(false);
        fadeTo(object(), 0, fading).finished.set(*this, &Crescent::vanish);
    }

private:
    void onWall(Collider&) override { stick(); }
};

const Registered<Crescent> registered{"Crescent"};

}  // namespace
