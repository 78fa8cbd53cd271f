/*
 * Keeps one table from skill number to effect, filled by the constructor and read by `of`. A
 * weapon without an entry of its own gets the one under `anyWeapon`, unless its `take` is `never`.
 */
#include "game/hero/SkillEffect.h"

#include <map>

#include "engine/base/Log.h"
#include "game/data/Weapon.h"

// Filled by the effects themselves before the program begins, and never changed after.
static std::map<int, const SkillEffect*>& effects() {
    // Made on first use, so an effect constructed before the program begins finds it ready.
    static std::map<int, const SkillEffect*> all;
    return all;
}

SkillEffect::SkillEffect(std::initializer_list<int> skills, Act what, Where at) : act(what), where(at) {
    for (const int skill : skills)
        if (!effects().emplace(skill, this).second) fault("skill " + std::to_string(skill) + " has two effects");
}

const SkillEffect* SkillEffect::of(int skill) {
    auto effect = effects().find(skill);
    if (effect == effects().end())
        if (const Weapon* weapon = Weapon::find(static_cast<ESkillType>(skill));
            weapon && weapon->take != Weapon::Take::never)
            effect = effects().find(anyWeapon);
    return effect == effects().end() ? nullptr : effect->second;
}
