/*
 * Answers short questions about a skill, giving false or TYPE_END where the tables have no entry.
 */
#include "game/data/skills/WeaponSkills.h"

#include "engine/object/Game.h"
#include "game/data/skills/SkillTables.h"
#include "game/data/skills/Weapon.h"

bool Utils::getRandom(ESkillType type) {
    const SkillData* skill = SkillTables::shared().find(type);
    // An unknown skill returns false before anything is drawn.
    return skill && Game::current().random().chance(skill->rate);
}

ESkillType Utils::getSkillDecType(ESkillType type) {
    const Weapon* weapon = Weapon::find(type);
    return weapon ? weapon->guard : TYPE_END;
}

bool Utils::isTopArrow(ESkillType type) { return type == ChangeTop_gift; }
