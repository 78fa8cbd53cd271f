#include "game/combat/Flight.h"
#include "game/combat/Notice.h"
#include "game/core/GameValues.h"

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

    bool isAhead(const PlayerEvent& hero) const {
        constexpr float sight = 8;
        return glm::distance(hero.transform().worldPosition(), transform().worldPosition()) < sight &&
               std::abs(between(shot().heading(), bearingOf(hero))) < widest;
    }

    /// Among those ahead, whoever came to the arena first is followed, not the nearest; the player counts as the last.
    void lockOn() {
        const PlayerEvent* owner = shot().owner.get();
        if (!owner) return;
        const auto consider = [&](PlayerEvent* hero) {
            if (shot().target || !hero || !hero->object().isShown()) return;
            if (isRival(*owner, *hero) && isAhead(*hero)) shot().target = hero;
        };
        for (const Object* other : GameValues::Instance()->AIObjects->children()) consider(other->get<PlayerEvent>());
        consider(PlayerEvent::own());
        lockedAt_ = shot().heading();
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
