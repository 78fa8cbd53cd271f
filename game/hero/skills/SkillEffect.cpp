/*
 * Finds the one effect that runs when a skill is learned. Each effect registers its own address as
 * it is constructed, either under single skill ids or with a test for a whole family, and the
 * lookup tries the ids before the families.
 */
#include "game/hero/skills/SkillEffect.h"

#include <algorithm>
#include <map>

#include "engine/base/Log.h"

// Filled by the effects themselves before the program begins, and never changed after.
static std::map<int, const SkillEffect*>& effects() {
    // Built at the first call, so effects defined in other source files can register before the
    // program begins, in whatever order those files are initialised.
    static std::map<int, const SkillEffect*> all;
    return all;
}

struct Family {
    bool (*has)(ESkillType skill);
    const SkillEffect* effect;
};
static std::vector<Family>& families() {
    static std::vector<Family> all;
    return all;
}

SkillEffect::SkillEffect(std::initializer_list<int> skills, Act what, Where at) : act(what), where(at) {
    for (const int skill : skills)
        if (!effects().emplace(skill, this).second) fault("skill " + std::to_string(skill) + " has two effects");
}

SkillEffect::SkillEffect(bool (*isOfFamily)(ESkillType skill), Act what, Where at) : act(what), where(at) {
    families().push_back({isOfFamily, this});
}

const SkillEffect* SkillEffect::of(int skill) {
    const auto own = effects().find(skill);
    if (own != effects().end()) return own->second;
    const auto family =
        std::ranges::find_if(families(), [=](const Family& one) { return one.has(static_cast<ESkillType>(skill)); });
    return family == families().end() ? nullptr : family->effect;
}
