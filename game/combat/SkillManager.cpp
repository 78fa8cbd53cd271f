#include "game/combat/SkillManager.h"

#include "game/arena/AgeManager.h"
#include "game/combat/MonsterManager.h"
#include "game/core/GameConfigs.h"
#include "game/core/GameValues.h"
#include "game/core/ModeRules.h"
#include "game/core/NativeDataManager.h"
#include "game/data/LoadSkill.h"
#include "game/hero/LevelManager.h"

void SkillManager::onStart() {
    if (!SkillObject) return;
    // Above the lower edge of the screen, whatever its size.
    const auto width = static_cast<float>(GameConfigs::shared().width);
    const auto height = static_cast<float>(GameConfigs::shared().height);
    Transform& offer = SkillObject->transform();
    offer.setPosition({0, 50 - height / 2 + 50 * width / 900, offer.position().z});
}

void SkillManager::initCSV() {
    if (m_SkillList.empty()) m_SkillList = LoadSkill::getSkillDictionary("CSV/skill");
    m_SkillMask = LoadSkill::getSkillMask("CSV/skillmask");
    m_skillContent = LoadSkill::getSkillContentt("CSV/skillcontent");
    MonsterManager::Instance()->updateMonsterList(LoadSkill::getMonstersDictionary());
    m_AISkillList = LoadSkill::getAISkill();
}

void SkillManager::updateWeightCSV() {
    const std::string arena = AgeManager::Instance()->getSkillWeightPath();
    m_skillWeight = LoadSkill::getSkillWeight(ModeRules::now().hasTeamSkills ? "CSV/5v5/skillweight" : arena);
    const bool second = !GameValues::Instance()->OnNet && NativeDataManager::Instance()->getABTest() == 2;
    LevelManager::Instance()->m_expList = second ? LoadSkill::getExpDictionaryb() : LoadSkill::getExpDictionary();
}

void SkillManager::clear() {
    if (SkillObject) SkillObject->hide();
}
