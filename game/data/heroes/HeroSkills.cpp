#include "game/data/heroes/HeroSkills.h"

#include "engine/base/Parse.h"
#include "game/data/skills/SkillTables.h"

std::vector<std::optional<HeroSkill>> skillsOf(const SkinItemConfig& hero) {
    std::vector<std::optional<HeroSkill>> all;
    for (const std::string_view word : split(hero.skillIds, ';')) {
        if (word.empty()) continue;
        int id = 0;
        const SkillData* skill = parse(word, id) ? SkillTables::shared().find(id) : nullptr;
        auto& place = all.emplace_back();
        if (!skill) continue;
        if (all.size() == 1 && hero.hasWiQiIcon())
            place = {"{skin.wuqi_icon}"_pictures(hero.wuqi_icon),
                     "weapon_content_title_{skin.wuqi_icon}"_tids(hero.wuqi_icon),
                     "weapon_content_des_{skin.wuqi_icon}"_tids(hero.wuqi_icon)};
        else
            place = {"{skill.icon}"_pictures(skill->icon),
                     "skill_content_title_{skill.ContentID}"_tids(skill->ContentID),
                     "skill_content_des_{skill.ContentID}"_tids(skill->ContentID)};
    }
    return all;
}
