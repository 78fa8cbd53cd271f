#pragma once
#include <initializer_list>

#include "game/data/skills/ESkillType.h"
#include "game/data/skills/SkillData.h"

class PlayerEvent;

/// What a skill does to its hero in the moment when it is learned. The factors of its row need none, and neither does
/// what others ask by `skills().knows(…)`. An effect puts itself on the list by being there:
///
///     const SkillEffect attackUp{{Ability_AddHit1, Ability_AddHit2},
///                                [](PlayerEvent& hero, const SkillData& skill) { hero.base.hit += skill.value1; }};
struct SkillEffect {
    using Act = void (*)(PlayerEvent& hero, const SkillData& skill);
    enum Where {
        everywhere,
        atHome,  ///< in a room the server's frames bring it about
    };

    SkillEffect(std::initializer_list<int> skills, Act what, Where at = everywhere);
    /// For a whole family, such as all weapons: its table says who belongs to it. A skill's own effect comes first.
    SkillEffect(bool (*isOfFamily)(ESkillType skill), Act what, Where at = everywhere);
    SkillEffect(const SkillEffect&) = delete;
    SkillEffect& operator=(const SkillEffect&) = delete;

    /// None when that skill has none.
    static const SkillEffect* of(int skill);

    const Act act;
    const Where where;
};
