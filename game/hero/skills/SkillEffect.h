#pragma once
#include <initializer_list>

#include "game/data/skills/ESkillType.h"
#include "game/data/skills/SkillData.h"

class PlayerEvent;

/// What a skill does to its hero at the moment when it is learned. Skills do not need an effect for the factors in
/// their row, or if other code asks for them by `skills().knows(…)`. To add an effect, define it:
///
///     const SkillEffect attackUp{{Ability_AddHit1, Ability_AddHit2},
///                                [](PlayerEvent& hero, const SkillData& skill) { hero.base.hit += skill.value1; }};
struct SkillEffect {
    using Act = void (*)(PlayerEvent& hero, const SkillData& skill);
    enum Where {
        everywhere,
        atHome,  ///< in a room the server does this, and its frames show it
    };

    SkillEffect(std::initializer_list<int> skills, Act what, Where at = everywhere);
    /// For a whole family, such as all weapons. Skills with an effect of their own do not use it.
    SkillEffect(bool (*isOfFamily)(ESkillType skill), Act what, Where at = everywhere);
    SkillEffect(const SkillEffect&) = delete;
    SkillEffect& operator=(const SkillEffect&) = delete;

    /// Null if the skill has no effect.
    static const SkillEffect* of(int skill);

    const Act act;
    const Where where;
};
