/*
 * Cuts the damage taken at rest and shows an effect meanwhile. A change of the legs switches the
 * effect and asks for new attributes; `weigh` joins their summing and reads the legs itself.
 */
#include "game/combat/gear/StandingShield.h"

#include "game/hero/Fall.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/Look.h"
#include "game/hero/skills/SkillController.h"

void StandingShield::onCreate() {
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    shine_ = hero.look().wear("Effect/jingzhidun"_template);
    if (shine_) shine_->setActive(!hero.legs().isMoving());
    hero.legs().changed.add(*this, &StandingShield::onMove);
    hero.fall().fell.add(*this, [this] {
        if (shine_) shine_->destroy();
    });
    hero.skills().summing.add(*this, &StandingShield::weigh);
}

void StandingShield::onMove(bool runs) {
    if (shine_) shine_->setActive(!runs);
    object().get<SkillController>()->updateBaseAttributes();
}

void StandingShield::weigh(Stats& now) {
    const SkillData* skill = object().get<SkillController>()->learned(Special_StaticDefenceUp);
    // A factor: with `value1` 0.7, `hitted` 1 becomes 0.7.
    if (skill && !object().get<Legs>()->isMoving()) now.hitted *= skill->value1;
}
