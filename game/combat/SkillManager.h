#pragma once
#include "game/core/Singleton.h"
#include "game/data/skills/SkillTables.h"

class SlotMachine;

/// Holds the tables of all skills, and lets the player's own hero learn: it shows one offer at a time, keeps the others
/// waiting, and teaches the hero what the player chooses.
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
    bool canChooseSkill = false;  ///< the reels have stopped

    /// Called once at the start, when `SkillObject` is set.
    void onStart();
    /// Loads the tables, but keeps the skills that the server has sent.
    void initCSV();
    /// A match is about to start: loads what its mode and its arena offer, and how much experience its levels need.
    void updateWeightCSV();
    /// The player has a new hero; at home it begins with an offer.
    void reset();
    /// A match is over: nothing is offered any more.
    void clear();
    /// Takes the offer off the screen.
    void hide();
    /// The same, because the player's hero fell. If it comes back for free, `resume` makes the offer again.
    void interrupt();
    void resume();

    /// An offer is due. It waits while another one is shown.
    void showSkill();
    /// The player chose this card, counted from the left and from 0.
    void choose(int card);

    // Kept for others: the game itself calls none of these
    int skillCount() const { return skillCount_; }  ///< offers that wait
    void ReSpin() { offer(); }                      ///< replaces the cards of the offer
    void ReSkillClick() { ReSpin(); }

private:
    void onLevelUp();
    void spin();
    void offer();
    void onReady() { canChooseSkill = true; }
    void switchSkillType(int skill);
    void GuideSkillClick();

    Ref<SlotMachine> slotMachine_;
    int skillCount_ = 0;
    bool isInterrupted_ = false;  // the hero fell while an offer was on the screen
};
