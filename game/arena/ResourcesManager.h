#pragma once
#include "engine/object/Template.h"
#include "game/core/Singleton.h"
#include "game/data/skills/SkillTables.h"

/// Finds templates for those who copy them themselves.
class ResourcesManager : public Singleton<ResourcesManager> {
public:
    // Kept for others: the game itself calls none of these
    /// Null if there is no such template.
    const Template* getObject(TemplateName path) { return game().part<Templates>().find(path); }
    /// The template of the object that a skill creates.
    const Template* getObject(ESkillType type) {
        const SkillData* skill = SkillTables::shared().find(type);
        return skill ? getObject("{skill.path}"_templates(skill->path)) : nullptr;
    }
};
