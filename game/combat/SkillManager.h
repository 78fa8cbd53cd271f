#pragma once
#include "game/data/SkillTables.h"

/// Holds the tables of all skills, and the offer from which the player's own hero learns.
class SkillManager : public Singleton<SkillManager> {
public:
    // The tables, which rooms below read in SkillTables
    std::map<int, SkillData>& m_SkillList = SkillTables::shared().m_SkillList;
    std::map<int, std::vector<int>>& m_SkillMask = SkillTables::shared().m_SkillMask;
    std::map<int, std::vector<int>>& m_skillWeight = SkillTables::shared().m_skillWeight;
    std::map<int, SkillContent>& m_skillContent = SkillTables::shared().m_skillContent;
    std::vector<int>& m_AISkillList = SkillTables::shared().m_AISkillList;

    Ref<Object> SkillObject;  ///< the offer on the screen

    /// Once at the start, when the scene has handed over the offer.
    void onStart();
    /// Loads the tables. Skills that the server sent stay.
    void initCSV();
    /// A match is about to start: takes what its mode and its arena offer, and what its levels cost.
    void updateWeightCSV();
    /// A match is over: nothing is offered any more.
    void clear();
};
