/*
 * Settles hits, meals and falls of a match against bots directly on the heroes' health, experience
 * and scores. Referee::now chooses the referee afresh on each call from the current match plan, so
 * the plan must be set before anyone asks. A hit first takes the target's health, then pays the
 * hitter if it killed, and last applies what the hitter regains and suffers from it.
 */
#include "game/match/HomeReferee.h"

#include "game/arena/FoodsManager.h"
#include "game/arena/GuideManager.h"
#include "game/combat/MonsterController.h"
#include "game/core/GameValues.h"
#include "game/core/debug/Debugger.h"
#include "game/core/sound/AudioManager.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/hero/HPController.h"
#include "game/hero/LevelManager.h"
#include "game/hero/look/HpSlider.h"
#include "game/hero/look/KillTitles.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/Aftermath.h"
#include "game/match/GuideReferee.h"
#include "game/match/boards/Broadcast.h"
#include "game/match/online/RoomReferee.h"

Referee& Referee::now() {
    // The lesson is asked first, so the garden keeps its own referee whatever the rest of the plan
    // says.
    if (MatchPlan::now().lesson == Lesson::garden) return Game::current().part<GuideReferee>();
    if (MatchPlan::now().isOnline) return Game::current().part<RoomReferee>();
    return Game::current().part<HomeReferee>();
}

/// A hit may end the target and reward the winner, and that may end the winner, too.
void HomeReferee::hit(const Hit& hit) {
    PlayerEvent& target = hit.target;
    if (target.getIsWudi() && !hit.hurtsAnyway) return;
    // Health is read before the blow, since a target already at zero can be hit again. Without
    // lived, such a hit could be paid for as a second kill.
    const bool lived = target.health().getHP() > 0;
    const bool killed = target.health().reduceHP(hit.damage) && lived;
    if (killed && hit.by) {
        HpSlider* bar = target.IsSelf() ? HpSliderManager::shared().find(hit.by->object()) : nullptr;
        if (bar) bar->boast();
        if (hit.by->killAddHP > 0) hit.by->health().addHP(hit.by->killAddHP);
        pay(*hit.by, target, hit);
    }
    if (!hit.by) return;
    if (MonsterController* monster = hit.by->IsSelf() ? target.object().get<MonsterController>() : nullptr) {
        monster->setAttacked();
        if (killed) LevelManager::Instance()->addExp(monster->data().exp);
    }
    // Both shares come from the damage of the hit, not from the health really lost. With damage
    // 50, vampireRatio 0.2 and reboundHitRatio 0.1 the hitter gains 10 and then loses 5. A hit
    // with hurtsAnyway set gives no rebound.
    hit.by->health().addHP(hit.damage * hit.vampireRatio);
    if (!hit.hurtsAnyway) hit.by->health().reduceHP(hit.damage * target.reboundHitRatio);
}

void HomeReferee::pay(PlayerEvent& winner, const PlayerEvent& beaten, const Hit& hit) {
    if (KqDebug::shared().KILL_AI_LOGIC) {
        runKillRoleLogic(winner, beaten);
        if (KqDebug::shared().KILL_BROADCAST_LOGIC) Broadcast::Instance()->AddMessage(winner, beaten);
    }
    constexpr int experience = 10, score = 100;  // for each level of the beaten hero
    const int level = beaten.skills().level;
    if (!winner.IsSelf()) {
        const bool byPet = hit.weapon == Pet_BoomerangBaby;
        // A bot gets 100 for each level of the beaten hero, so 300 for level 3. For beating the
        // player it gets this only if the weapon was Pet_BoomerangBaby, which also adds a random
        // extra of up to 100.
        if (!beaten.IsSelf() || byPet) winner.skills().totalCount += score * level;
        if (byPet) winner.skills().totalCount += winner.game().random().whole(0, score);
        return;
    }
    AudioManager::Instance()->playSound("beaten"_sound, &winner.object(), 1);
    ConditionManager& match = *ConditionManager::Instance();
    UserArenaOne& record = profile().arenaData().arenaList.at(MatchPlan::now().arena);
    ++match.offLineBeatNum;
    ++record.killoffline;
    if (level > LevelManager::Instance()->getLevel()) {
        ++match.offLineAboveMeBeatNum;
        ++record.killofflineover;
    }
    constexpr double early = 300;  // seconds
    if (Game::current().time() - GameValues::Instance()->enterGameTime < early) ++match.offNSBeatNum;
    profile().SaveArenaData();
    // The player learns 10 for each level of the beaten hero, so 40 for level 4. The hero's
    // replyExp multiplies this only for hits with hurtsAnyway set.
    const float learns = hit.hurtsAnyway ? winner.replyExp : 1;
    LevelManager::Instance()->addExp(static_cast<float>(experience * level) * learns);
}

void HomeReferee::ate(PlayerEvent& eater, FoodsController& piece) {
    switch (piece.kind()) {
        case EEatType::EXP:
        case EEatType::EXP2:
            if (eater.IsSelf())
                LevelManager::Instance()->addExp(piece.value * eater.replyExp);
            else
                eater.skills().totalCount += 10;
            break;
        case EEatType::HP:
        case EEatType::HP2: eater.health().addHP(piece.value * eater.replyHP); break;
        default: return;  // boxes can only be opened online
    }
    // Only the four kinds handled above get here. Any other kind has returned before and is not
    // removed.
    FoodsManager::Instance()->removeFood(piece, &eater.object());
}

void HomeReferee::ended(PlayerEvent& fallen) { afterFall(fallen); }

/// Nobody falls any more once a newcomer has won the guided match.
bool HomeReferee::mayFall() const { return !GuideManager::Instance()->wudi; }
