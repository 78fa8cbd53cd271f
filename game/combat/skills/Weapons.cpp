#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/skills/SkillController.h"
#include "game/hero/skills/SkillEffect.h"

// All weapons in "CSV/weapon" that can be learned.

/// A hero has one weapon at a time. The ones that the new weapon replaces may be offered again.
static void putAway(PlayerEvent& hero, const Weapon& fresh) {
    for (const Weapon& weapon : Weapon::all()) {
        if (!weapon.isReplaced || weapon.type == fresh.type || !hero.skills().knows(weapon.type)) continue;
        hero.skills().forget(weapon.type);
        if (weapon.use != Weapon::Use::muzzles) hero.arrows().changeMelee(TYPE_END);
    }
}

static void take(PlayerEvent& hero, const SkillData& skill) {
    const Weapon& weapon = Weapon::of(skill.type, hero.skinId);
    const bool isShot = weapon.use == Weapon::Use::muzzles;
    Attack& attack = hero.attack();
    if (weapon.take == Weapon::Take::charge)
        attack.attackType = EAttackType::eXuliAuto;
    else if (weapon.take == Weapon::Take::hold)
        attack.attackType = EAttackType::eXuliActive;
    else if (!isShot || !attack.isTypeLocked)
        attack.attackType = EAttackType::eNormal;

    if (weapon.type != ChangeTop_gift) putAway(hero, weapon);  // a gift box throws the weapon from before
    isShot ? hero.arrows().changeArrow(weapon.type) : hero.arrows().changeMelee(weapon.type);
}

static bool isLearned(ESkillType skill) {
    const Weapon* weapon = Weapon::find(skill);
    return weapon && weapon->take != Weapon::Take::never;
}

static const SkillEffect weapon{isLearned, take};
