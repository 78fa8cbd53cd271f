#pragma once
#include "engine/object/Signal.h"
#include "game/data/SkillData.h"
#include "game/hero/PlayerEvent.h"

/// How a hero came by a skill. The server knows the lists by these numbers.
enum class ELearnSkillType {
    eLevel = 1,  ///< chosen at a level
    eMonster,    ///< of its skin, or found on the ground
};

/// What a hero has learned, and what that makes of its numbers. Never knows what a skill does: `SkillEffect` does.
class SkillController : public Component {
public:
    int level = 1;
    int totalCount = 0;  ///< its score

    /// Every way to a skill ends here. `isServer`: it comes from there, so it need not be told.
    void switchSkillType(int skillId, ELearnSkillType type, bool isServer = false);
    bool knows(int skillId) const { return m_currentSkillList.contains(skillId); }
    /// The hero's own copy of the skill's row, or none.
    const SkillData* learned(int skillId) const;

    std::map<int, SkillData> m_currentSkillList;  ///< a replaced weapon leaves it
    std::vector<int> m_learnSkillList, m_skinSkillList, m_allLearnList;

    /// Sums `now` up from `base` and everything learned.
    void check() {}
    void updateBaseAttributes();
    /// Whoever has a say in the sum: gear whose factor depends on the moment, such as standing still.
    Signal<Stats&> summing;
};
