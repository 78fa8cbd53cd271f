#include "engine/object/World.h"
#include "game/combat/Flight.h"
#include "game/combat/Notice.h"

namespace {

/// Locks on to somebody near and ahead, and follows them as far as it can turn.
class Homing final : public Flight {
public:
    void onFixedStep() override {
        if (!shot().target) lockOn();
        follow();
        fly();
    }

private:
    static constexpr float widest = 30;  // degrees to either side

    /// Degrees to the right from the first heading to the second, the shorter way round.
    static float between(float from, float to) { return std::remainder(to - from, 360.0f); }
    float bearingOf(const PlayerEvent& hero) const {
        return headingOf(hero.transform().worldPosition() - transform().worldPosition());
    }

    void lockOn() {
        constexpr float sight = 8;
        const PlayerEvent* owner = shot().owner.get();
        if (!owner) return;
        const float ahead = shot().heading();
        shot().target =
            game().world().nearest<PlayerEvent>(transform().worldPosition(), sight, [&](const PlayerEvent& hero) {
                return std::abs(between(ahead, bearingOf(hero))) < widest && isRival(*owner, hero);
            });
        lockedAt_ = ahead;
    }

    void follow() {
        constexpr float softness = 5 * Game::stepTime;
        const float ahead = shot().heading();
        if (!shot().target || std::abs(between(lockedAt_, ahead)) >= widest) return;
        shot().setHeading(ahead + between(ahead, bearingOf(*shot().target)) * softness);
    }

    float lockedAt_ = 0;  // its heading then
};

const Registered<Homing> registered{"Homing"};

}  // namespace
