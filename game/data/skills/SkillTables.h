#pragma once
#include <map>
#include <vector>

#include "game/core/Singleton.h"
#include "game/data/skills/SkillData.h"

/// What the game knows of all skills. `SkillManager` loads the shipped tables; the server may send others.
class SkillTables : public Shared<SkillTables> {
public:
    std::map<int, SkillData> m_SkillList;           ///< by skill
    std::map<int, std::vector<int>> m_SkillMask;    ///< what leaves the offer, by the learned skill
    std::map<int, std::vector<int>> m_skillWeight;  ///< what heroes are offered, each skill as often as it weighs
    std::map<int, SkillContent> m_skillContent;     ///< by its number, from 1
    std::vector<int> m_AISkillList;                 ///< what bots learn

    /// None for an unknown skill.
    const SkillData* find(int skillId) const {
        const auto skill = m_SkillList.find(skillId);
        return skill == m_SkillList.end() ? nullptr : &skill->second;
    }
};
