/*
 * Stores a skill's id and puts its icon on the child that displays it.
 */
#include "game/arena/MonsterSkillController.h"

#include "engine/object/Object.h"
#include "engine/widget/Sprite.h"
#include "game/data/skills/SkillTables.h"

static const Registered<MonsterSkillController> registered{"MonsterSkillController"};

void MonsterSkillController::setSkillID(int skill) {
    // The new id is stored even if no picture can be set; the same id again stops here.
    if (std::exchange(skillid_, skill) == skill) return;
    const Object* plane = object().child("skillplane");
    const SkillData* row = SkillTables::shared().find(skill);
    if (plane && row) plane->get<Sprite>()->setPicture("{skill.icon}"_pictures(row->icon));
}
