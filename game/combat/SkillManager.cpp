/*
 * Decides when the player's own hero is offered skills, and carries the choice through. A gained
 * level, or the start of a match at home, leads to offer(), which draws nine skills from the
 * hero's pool and hands them to the slot machine. The machine's ready signal unlocks choosing, and
 * its clicked signal leads to choose(), which teaches the skill and opens the next waiting offer.
 * skillCount_ counts the offers behind the one on the screen. onStart() has to come first, because
 * offer() does nothing until the slot machine is known.
 */
#include "game/combat/SkillManager.h"

#include "game/arena/AgeManager.h"
#include "game/arena/GuideManager.h"
#include "game/combat/AIManager.h"
#include "game/combat/MonsterManager.h"
#include "game/combat/SlotMachine.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/mode/LessonRules.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/skills/LoadSkill.h"
#include "game/hero/Invincibility.h"
#include "game/hero/LevelManager.h"
#include "game/hero/skills/SkillController.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/TipsManager.h"

template class Singleton<SkillManager>;

/// The offer covers the match, and the sticks do nothing meanwhile.
static void showOnlyTheOffer(bool only) {
    GameValues& scene = *GameValues::Instance();
    scene.showMoveJoy(!only);
    scene.showArrowJoy(!only);
    if (scene.maskPanel) scene.maskPanel->setActive(only);
}

void SkillManager::onStart() {
    if (!SkillObject) return;
    slotMachine_ = SkillObject->get<SlotMachine>();
    slotMachine_->ready.add(*this, &SkillManager::onReady);
    slotMachine_->clicked.add(*this, &SkillManager::choose);
    LevelManager::Instance()->levelGained.add(*this, &SkillManager::onLevelUp);
}

void SkillManager::initCSV() {
    // Rows that are already there survive another call, while the tables below are loaded anew
    // each time.
    if (m_SkillList.empty()) m_SkillList = LoadSkill::getSkillDictionary("CSV/skill");
    m_SkillMask = LoadSkill::getSkillMask("CSV/skillmask");
    m_skillContent = LoadSkill::getSkillContentt("CSV/skillcontent");
    MonsterManager::Instance()->updateMonsterList(LoadSkill::getMonstersDictionary());
    m_AISkillList = LoadSkill::getAISkill();
}

void SkillManager::updateWeightCSV() {
    const std::string arena = AgeManager::Instance()->getSkillWeightPath();
    m_skillWeight = LoadSkill::getSkillWeight(ModeRules::now().hasTeamSkills ? "CSV/5v5/skillweight" : arena);
    // The second experience table is for matches at home in test group 2; an online match gets the
    // usual one whatever the group.
    const bool second = !MatchPlan::now().isOnline && saved().getABTest() == 2;
    LevelManager::Instance()->m_expList = second ? LoadSkill::getExpDictionaryb() : LoadSkill::getExpDictionary();
}

void SkillManager::reset() {
    constexpr float arriving = 0.3f;
    skillCount_ = 0;
    // Two resets within 0.3 seconds would otherwise leave two spins pending.
    cancel(&SkillManager::spin);
    if (!MatchPlan::now().isOnline) after(arriving, &SkillManager::spin);
}

void SkillManager::clear() {
    hide();
    if (const Ref<Object>& mask = GameValues::Instance()->maskPanel) mask->hide();
    cancel(&SkillManager::spin);
    skillCount_ = 0;
}

void SkillManager::hide() {
    canChooseSkill = false;
    if (SkillObject) SkillObject->hide();
    GuideManager::Instance()->removeChooseSkillLabel();
}

void SkillManager::interrupt() {
    // Has to be read before hide(), after which the offer no longer counts as shown.
    isInterrupted_ = SkillObject && SkillObject->isShown();
    hide();
}

void SkillManager::resume() {
    if (isInterrupted_) offer();
}

// An offer

/// The last level of a match ends it, without another choice.
void SkillManager::onLevelUp() {
    if (!LevelManager::Instance()->isWon()) showSkill();
}

void SkillManager::showSkill() {
    const PlayerEvent* own = PlayerEvent::own();
    UIManager::RemoveUI(UI_SevenLoginActivity);
    // A level gained while the hero is dead is not counted as a waiting offer.
    if (!own || own->getIsDead()) return hide();
    if (SkillObject && SkillObject->isShown())
        ++skillCount_;
    else
        offer();
}

void SkillManager::spin() {
    if (LessonRules::now().waitsForChoice) showOnlyTheOffer(true);
    offer();
}

void SkillManager::offer() {
    PlayerEvent* own = PlayerEvent::own();
    if (!own || own->getIsDead() || !slotMachine_) return;
    // Locks the cards until the machine reports that its reels have stopped; choose() ignores
    // clicks until then.
    canChooseSkill = false;
    SkillObject->show();
    SkillPool& pool = own->skills().pool;
    pool.random9();
    std::array<int, SkillPool::slots> drawn{};
    for (int slot = 0; slot < SkillPool::slots; ++slot) drawn[static_cast<std::size_t>(slot)] = pool.random(slot);
    slotMachine_->Spin(drawn);
    if (isFirstChoose && (!MatchPlan::now().isOnline || own->getIsWudi()))
        GuideManager::Instance()->addChooseSkillLabel();
}

void SkillManager::choose(int card) {
    if (!canChooseSkill) return;
    slotMachine_->handOver(card);
    hide();
    // Has to come before switchSkillType(), which clears isFirstChoose; afterwards this test would
    // fail and the waiting match would not start.
    if (LessonRules::now().waitsForChoice && isFirstChoose) GuideSkillClick();
    if (LessonRules::now().plansOffers) ++LevelManager::Instance()->guideCurrentLevel;
    // Comes last because it may open the next offer, which rolls new skills onto the same cards.
    switchSkillType(slotMachine_->skill(card));
}

void SkillManager::switchSkillType(int skill) {
    if (std::exchange(isFirstChoose, false)) {
        GameValues::Instance()->showMoveJoy(true);
        GameValues::Instance()->showArrowJoy(true);
    }
    PlayerEvent* own = PlayerEvent::own();
    // An empty card teaches nothing, but the offers that wait still follow below.
    if (own && skill != SkillPool::none) {
        TipsManager::Instance()->showTips(skill);
        // Such a skill earns another offer at once: with none waiting the count goes to 1, and the
        // lines below take it back to 0 and open the offer.
        if (isReSpin(skill) && !MatchPlan::now().isOnline) ++skillCount_;
        own->skills().switchSkillType(skill, ELearnSkillType::eLevel);
    }
    if (skillCount_ == 0) return;
    // The offer about to open no longer waits. After two levels gained during one offer, the count
    // goes from 2 to 1 here.
    --skillCount_;
    offer();
}

/// Everybody has waited for this choice.
void SkillManager::GuideSkillClick() {
    showOnlyTheOffer(false);
    AIManager::Instance()->StartAI();
    GuideManager::Instance()->guideStep = StepFourth;
}
