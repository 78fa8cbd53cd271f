#include "game/combat/PlayerMove.h"

#include "game/combat/FrameGear.h"
#include "game/combat/SideMark.h"
#include "game/hero/HPController.h"
#include "game/hero/LevelManager.h"
#include "game/hero/skills/SkillController.h"
#include "game/net/online/OneMatch.h"

void PlayerMove::init(const SocketHeroData& told) {
    hero_->skills().updateLevel(LevelManager::Instance()->getLevel());  // it keeps its level when it comes back
    hero_->skills().checkNewSkill(told.newSkilLDic);
    hero_->skills().updateBaseAttributes();
    markSide(*hero_, told.entityId);
    onPlayerUpdate(told);
}

void PlayerMove::onPlayerUpdate(const SocketHeroData& told) {
    LevelManager::Instance()->updateExp(told.level, told.exp);
    level_ = OneMatch::now().playerLevel = told.level;
    wearFrame(*hero_, told);
    HPController& health = hero_->health();
    health.SetBlueHP(told.blueHp);
    // Health that was gained here just now, and that the server has not added yet.
    const float unheard = std::max(health.getMaxHP() - told.hpMax, 0.0f);
    health.setHP(told.hp > 0 ? told.hp + unheard : 0);  // last: it may fall
}

bool PlayerMove::isSkillDue() const { return std::ssize(hero_->skills().m_learnSkillList) < level_; }
