#include "game/combat/PlayerMove.h"

#include "game/combat/FrameGear.h"
#include "game/combat/SideMark.h"
#include "game/combat/Strike.h"
#include "game/hero/Fall.h"
#include "game/hero/HPController.h"
#include "game/hero/LevelManager.h"
#include "game/hero/look/PlayerEffect.h"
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
    OneMatch::now().playerLevel = told.level;
    wearFrame(*hero_, told);
    HPController& health = hero_->health();
    health.SetBlueHP(told.blueHp);
    const float points = told.hp + told.blueHp, lost = points_ - points;
    constexpr float leastHit = 5, soon = 0.15f;  // seconds, as the shot may still be on its way here
    if (told.hp <= 0) {
        feel();
        showWinner(*hero_, told);
    } else if (lost >= leastHit) {
        after(soon, &PlayerMove::feel);
    }
    if (lost < 0 || lost >= leastHit) points_ = points;
    health.setHP(told.hp);  // last: it may fall
}

/// The attacker's device decides whether a shot hits. Here it may have passed by, or may not be seen at all. Then the
/// loss itself is shown, so that nobody falls without a sign.
void PlayerMove::feel() {
    constexpr double recently = 0.6;
    if (hero_->getIsDead() || game().time() - hero_->fall().lastHitAt() < recently) return;
    Strike::land(*hero_, nullptr, game().random().real(0, 360), 0);
    PlayerEffect::Instance()->shake();
}

bool PlayerMove::isSkillDue() const {
    return std::ssize(hero_->skills().m_learnSkillList) < LevelManager::Instance()->getLevel();
}
