/*
 * Flies to the end of the range, then swaps itself for a second object that stays there. stay()
 * copies range and flown into the new shot and sets its damage before StayingWhirler is added,
 * which then counts on from those values without moving.
 */
#include "game/combat/Flight.h"
#include "game/data/skills/SkillTables.h"

namespace {

/// Flies a part of its range; another one goes on whirling there for a while.
class Whirler final : public Flight {
public:
    void onFixedStep() override { fly(); }

private:
    void onRange() override {
        stay();
        vanish();
    }
    void stay();
};

/// The one that stays.
class StayingWhirler final : public Flight {
public:
    void onCreate() override {
        Flight::onCreate();
        // The skill's value1 is how long it stays, in seconds; without the skill it vanishes at
        // once.
        if (const SkillData* skill = SkillTables::shared().find(Change_Cross))
            after(skill->value1, &StayingWhirler::vanish);
        else
            vanish();
    }
    void onFixedStep() override {
        // The way flown still counts up while it stands still, and stops at the range.
        shot().flown = std::min(shot().flown + step(), shot().range);
        grow();
    }

private:
    void onWall() override {}
};

void Whirler::stay() {
    constexpr float usualHit = 10;
    Object* left = leave(shot().weapon->leaves);
    Shot* staying = left ? left->get<Shot>() : nullptr;
    // If nothing could be left, the first one still vanishes.
    if (!staying) return;
    const SkillData* skill = SkillTables::shared().find(Change_Cross);
    staying->hit = skill ? skill->value3 : usualHit;
    staying->trajectory = TYPE_END;
    staying->range = shot().range;
    staying->flown = shot().flown;
    left->add<StayingWhirler>();
}

const Registered<Whirler> whirler{"Whirler"};
const Registered<StayingWhirler> staying{"StayingWhirler"};

}  // namespace
