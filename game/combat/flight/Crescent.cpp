#include "engine/motion/Tween.h"
#include "game/combat/Flight.h"

namespace {

/// A cut through the air that stands still at the end of its range, harmless, and fades.
class Crescent final : public Flight {
public:
    void onFixedStep() override { fly(); }

private:
    void onRange() override {
        constexpr float fading = 0.5f;
        rest();
        setTouchable(false);
        fadeTo(object(), 0, fading).finished.set(*this, &Crescent::vanish);
    }
    void onWall() override { stick(); }
    bool bounces() const override { return false; }
};

const Registered<Crescent> registered{"Crescent"};

}  // namespace
