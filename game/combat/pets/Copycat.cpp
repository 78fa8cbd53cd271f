/*
 * A follower that fires along its hero's heading. `imitate` is reached by the hero's attacks, or
 * in every step if the hero is automatic, and limits the pace itself.
 */
#include "game/combat/pets/Follower.h"
#include "game/hero/Attack.h"

namespace {

/// Shoots when its hero does, in the same direction.
class Copycat final : public Follower {
public:
    static Fields fields() {
        return Fields{Follower::fields(), field("speed", &Copycat::speedPart_), field("ownSpeed", &Copycat::ownSpeed_)};
    }
    // Angles in messages count from heading 90: heading 120 is sent as 30.
    Copycat() : Follower(90, 1) {}

private:
    void take(const SkillData& skill) override;
    void join() override {
        if (!isAutomatic()) imitate();
    }
    void fight() override {
        if (isAutomatic()) imitate();
    }
    void imitate();

    bool ownSpeed_ = false;  // the speed of its shots is in its skill's row
    double lastShot_ = -100;
};

const Registered<Copycat> registered{"Copycat"};

void Copycat::take(const SkillData& skill) {
    range_ = skill.value1;
    // The columns shift: with `ownSpeed_` the second is the speed and the hit moves to the third,
    // where the size is otherwise.
    if (ownSpeed_) {
        speed_ = skill.value2;
        hit_ = skill.value3;
    } else {
        hit_ = skill.value2;
        size_ = skill.value3;
    }
}

void Copycat::imitate() {
    constexpr double pause = 1;
    if (game().time() - lastShot_ <= pause) return;
    lastShot_ = game().time();
    shoot(hero()->attack().heading());
}

}  // namespace
