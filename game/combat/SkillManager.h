#pragma once
#include "game/core/Singleton.h"
#include "game/data/skills/SkillTables.h"

class SlotMachine;

/// Holds the tables of all skills, and lets the player's own hero learn: offers that fall due wait for each other, one
/// is on the screen, and what is chosen there is learned.
class SkillManager : public Singleton<SkillManager> {
public:
    // The tables, which rooms below read in SkillTables
    std::map<int, SkillData>& m_SkillList = SkillTables::shared().m_SkillList;
    std::map<int, std::vector<int>>& m_SkillMask = SkillTables::shared().m_SkillMask;
    std::map<int, std::vector<int>>& m_skillWeight = SkillTables::shared().m_skillWeight;
    std::map<int, SkillContent>& m_skillContent = SkillTables::shared().m_skillContent;
    std::vector<int>& m_AISkillList = SkillTables::shared().m_AISkillList;

    Ref<Object> SkillObject;      ///< the offer on the screen
    bool isFirstChoose = true;    ///< the next choice is the first of its match
    bool canChooseSkill = false;  ///< the reels stand still

    /// Once at the start, when the scene has handed over the offer.
    void onStart();
    /// Loads the tables. Skills that the server sent stay.
    void initCSV();
    /// A match is about to start: takes what its mode and its arena offer, and what its levels cost.
    void updateWeightCSV();
    /// There is a new own hero; at home it begins with an offer.
    void reset();
    /// A match is over: nothing is offered any more.
    void clear();
    /// For now nothing can be chosen.
    void hide();
    /// The same, since the own hero fell. If it is back at no price, `resume` offers anew what was not chosen.
    void interrupt();
    void resume();

    /// An offer is due. It waits while another one is shown.
    void showSkill();
    int skillCount() const { return skillCount_; }  ///< offers that wait
    /// Other cards in place of these.
    void ReSpin() { Spin(); }
    void ReSkillClick() { ReSpin(); }
    /// A card of the offer, from the left, from 0.
    void choose(int card);

private:
    void onLevelUp();
    void spin();
    void Spin();
    void onReady() { canChooseSkill = true; }
    void switchSkillType(int skill);
    void GuideSkillClick();

    Ref<SlotMachine> slotMachine_;
    int skillCount_ = 0;
    bool isInterrupted_ = false;  // the last fall came before a choice
};
