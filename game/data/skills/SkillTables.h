#pragma once
#include <map>
#include <vector>

#include "game/core/Singleton.h"
#include "game/data/skills/SkillData.h"

/// The game's tables of skills. `SkillManager` loads the shipped ones; the server may replace them.
class SkillTables : public Shared<SkillTables> {
public:
    std::map<int, SkillData> m_SkillList;           ///< by skill
    std::map<int, std::vector<int>> m_SkillMask;    ///< the skills no longer offered after learning the key
    std::map<int, std::vector<int>> m_skillWeight;  ///< what heroes are offered, repeated according to weight
    std::map<int, SkillContent> m_skillContent;     ///< by id, starting from 1
    std::vector<int> m_AISkillList;                 ///< what bots learn

    /// Null for an unknown skill.
    const SkillData* find(int skillId) const {
        const auto skill = m_SkillList.find(skillId);
        return skill == m_SkillList.end() ? nullptr : &skill->second;
    }
};
