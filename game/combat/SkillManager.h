#pragma once
#include <map>
#include <vector>

#include "game/core/Singleton.h"
#include "game/data/SkillData.h"

/// Holds the tables of all skills, and the offer from which the player's own hero learns.
class SkillManager : public Singleton<SkillManager> {
public:
    std::map<int, SkillData> m_SkillList;         ///< by skill; the server may have replaced the shipped ones
    std::map<int, std::vector<int>> m_SkillMask;  ///< what leaves the offer, by the learned skill
    std::map<int, SkillContent> m_skillContent;   ///< by its number, from 1
    std::vector<int> m_AISkillList;               ///< what bots learn

    Ref<Object> SkillObject;  ///< the offer on the screen

    /// Once at the start, when the scene has handed over the offer.
    void onStart();
    /// Loads the tables. Skills that the server sent stay.
    void initCSV();

    const SkillData* find(int skillId) const;
};
