/*
 * Turns what the player's own hero does in an online match into fields of one shared message, then
 * marks the changed part through KqNetLogic. Damage is only noted there and no health is changed
 * here. Meals, skills and attacks of other heroes are ignored.
 */
#include "game/match/RoomReferee.h"

#include "game/arena/FoodsManager.h"
#include "game/arena/MonsterSkillController.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/SkillController.h"
#include "game/match/Aftermath.h"
#include "game/net/KqNetLogic.h"
#include "game/net/NetManager.h"
#include "game/net/NetUtil.h"
#include "game/net/TempNetData.h"
#include "game/ui/TipsManager.h"

static TempNetData& message() { return *TempNetData::Instance(); }

/// Who was hit by another player hears of it from the server, which that player has told.
void RoomReferee::hit(const Hit& hit) {
    constexpr float ofBlades = 10;
    const PlayerEvent& target = hit.target;
    // A hit by Get_Bodyguard counts 10, whatever damage it carries.
    float damage = hit.weapon == Get_Bodyguard ? ofBlades : hit.damage;
    if (!hit.by && target.IsSelf()) {
        message().myHurt = -damage;
    } else if (hit.by && hit.by->IsSelf() && target.eid >= 0 && (!target.getIsWudi() || hit.hurtsAnyway)) {
        if (target.isMonster && hit.by->arrows().hasDragonDouble) damage *= 2;
        // Losses are negative and gains positive. With damage 50, vampireRatio 0.3 and
        // reboundHitRatio 0.1, myHurt rises by 10 and enemyHurt falls by 50. Further hits add to
        // both.
        message().myHurt += damage * (hit.vampireRatio - target.reboundHitRatio);
        message().enemyHurt -= damage;
        message().enemyId = target.eid;
        const vec3 place = target.transform().position();
        message().enemyX = place.x;
        message().enemyY = place.z;
    } else {
        return;
    }
    KqNetLogic::Instance().setUpdateOfDamage();
}

void RoomReferee::ate(PlayerEvent& eater, FoodsController& piece) {
    if (!eater.IsSelf()) return;
    // A frame that was on its way may bring it back once more.
    const vec3 place = piece.transform().worldPosition();
    TempNetData& told = message();
    // The id and both coordinates must match the last piece told, so another piece with the same
    // id elsewhere still counts. The coordinates can be compared exactly because they were stored
    // unchanged.
    if (place.x == told.eatObjX && place.z == told.eatObjY && piece.id == told.eatOldId) return;
    if (const MonsterSkillController* box = piece.object().get<MonsterSkillController>()) {
        TipsManager::Instance()->showTips(box->getSkillID());
        eater.skills().switchSkillType(box->getSkillID(), ELearnSkillType::eMonster);
    }
    told.eatObjId = told.eatOldId = piece.id;
    told.eatObjType = static_cast<int>(piece.kind());
    told.eatObjX = place.x;
    told.eatObjY = place.z;
    FoodsManager::Instance()->takeFood(piece, eater.object());
    KqNetLogic::Instance().setUpdateOfEat();
}

void RoomReferee::learned(PlayerEvent& hero, int skillId, ELearnSkillType how) {
    if (!hero.IsSelf()) return;
    message().learnSkillId = skillId;
    message().learnSkillType = static_cast<int>(how);
    KqNetLogic::Instance().setUpdateOfSkill();
}

void RoomReferee::attacked(PlayerEvent& hero) {
    if (!hero.IsSelf()) return;
    // An attack is told through the same update as a learned skill, but fills in only the time,
    // which is the room's and not this device's.
    message().skillTime = NetUtil::GetRoomTime();
    KqNetLogic::Instance().setUpdateOfSkill();
}

void RoomReferee::ended(PlayerEvent& fallen) { afterFall(fallen); }

// Asked afresh on each call, so acting is possible again as soon as the connection is no longer
// reported as bad.
bool RoomReferee::mayAct() const { return !NetManager::Instance()->isLessStrictNetBad(); }
