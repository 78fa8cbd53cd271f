/*
 * Turns a hero's list of skill ids into icons and texts, using the weapon's own for the first id
 * if the hero has a weapon icon.
 */
#include "game/data/heroes/HeroSkills.h"

#include "engine/base/Parse.h"
#include "game/data/skills/SkillTables.h"

std::vector<HeroSkill> skillsOf(const SkinItemConfig& hero) {
    std::vector<HeroSkill> all;
    bool hasOwnWeapon = hero.hasWiQiIcon();  // which is then the first of its skills
    for (const std::string_view word : split(hero.skillIds, ';')) {
        if (word.empty()) continue;
        int id = 0;
        const SkillData* skill = parse(word, id) ? SkillTables::shared().find(id) : nullptr;
        // Used up by the first word that is not empty, even if its skill is unknown. Otherwise the
        // second skill would be shown as the weapon.
        const bool isOwnWeapon = std::exchange(hasOwnWeapon, false);
        if (!skill) continue;
        if (isOwnWeapon)
            all.push_back({"{skin.wuqi_icon}"_pictures(hero.wuqi_icon),
                           "weapon_content_title_{skin.wuqi_icon}"_tids(hero.wuqi_icon),
                           "weapon_content_des_{skin.wuqi_icon}"_tids(hero.wuqi_icon)});
        else
            all.push_back({"{skill.icon}"_pictures(skill->icon),
                           "skill_content_title_{skill.ContentID}"_tids(skill->ContentID),
                           "skill_content_des_{skill.ContentID}"_tids(skill->ContentID)});
    }
    return all;
}
