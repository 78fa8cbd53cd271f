/*
 * A follower that picks its own targets. `fight` keeps the rhythm of the shots, and `findTarget`
 * the slower one of looking around, so several shots can go to one target.
 */
#include "engine/object/World.h"
#include "game/combat/Notice.h"
#include "game/combat/pets/Follower.h"

namespace {

/// Shoots at whoever comes near, in a rhythm of its own.
class Seeker final : public Follower {
public:
    static Fields fields() { return Fields{Follower::fields(), field("spread", &Seeker::spread_)}; }
    Seeker() : Follower(360, -1) {}

private:
    void take(const SkillData& skill) override {
        period_ = skill.value1;
        range_ = skill.value2;
        hit_ = skill.value3;
        size_ = skill.value4;
    }
    void fight() override;
    PlayerEvent* findTarget();

    static constexpr double never = -100;
    float spread_ = 0;  // degrees that it misses by at most
    float period_ = 1;
    double lastShot_ = never, nextLook_ = never;
    Ref<PlayerEvent> target_;
};

const Registered<Seeker> registered{"Seeker"};

void Seeker::fight() {
    // The time is taken before looking for a target, so a try without one also costs a whole
    // period.
    if (game().time() - lastShot_ <= period_) return;
    lastShot_ = game().time();
    keepLooking();
    if (const PlayerEvent* target = findTarget())
        shoot(headingOf(target->transform().worldPosition() - transform().worldPosition()) +
              game().random().real(-spread_, spread_));
}

/// Looks around every two seconds, and keeps its target in between.
PlayerEvent* Seeker::findTarget() {
    constexpr float pause = 2, uneven = 0.2f, sight = 8;
    // A look at 10 s is followed by the next between 11.8 and 12.2 s, at the first try after that.
    if (game().time() >= nextLook_) {
        nextLook_ = game().time() + pause + game().random().real(-uneven, uneven);
        target_ = game().world().nearest<PlayerEvent>(
            transform().worldPosition(), sight, [this](const PlayerEvent& other) { return notices(*hero(), other); });
    }
    // A target that dies is not replaced before the next look; until then there is none.
    return target_ && !target_->getIsDead() ? target_.get() : nullptr;
}

}  // namespace
