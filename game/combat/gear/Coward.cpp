/*
 * Scales a hero's speed and damage while its health is low. weigh() is hooked to the summing of
 * the stats, and each change of health has the attributes worked out again.
 */
#include "game/combat/gear/Coward.h"

#include "game/hero/HPController.h"
#include "game/hero/skills/SkillController.h"

void Coward::onCreate() {
    SkillController& skills = *object().get<SkillController>();
    skills.summing.add(*this, &Coward::weigh);
    object().get<HPController>()->changed.add(skills, &SkillController::updateBaseAttributes);
}

void Coward::weigh(Stats& now) {
    for (const int id : {Special_Coward, New_Special_Coward}) {
        const SkillData* skill = object().get<SkillController>()->learned(id);
        // Health equal to value1 already counts. If both skills apply, their factors multiply.
        if (!skill || object().get<HPController>()->getHP() > skill->value1) continue;
        now.moveSpeed *= skill->value2;
        now.hit *= skill->value3;
    }
}
