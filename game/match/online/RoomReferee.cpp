#include "game/match/online/RoomReferee.h"

#include "game/arena/FoodsManager.h"
#include "game/arena/MonsterSkillController.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/Aftermath.h"
#include "game/net/NetManager.h"
#include "game/net/NetUtil.h"
#include "game/net/battle/KqNetLogic.h"
#include "game/net/online/UpMove.h"
#include "game/ui/tips/TipsManager.h"

/// The attacker's device reports a hit to the server, and the server tells the target. Without an attacker the target
/// reports it.
bool RoomReferee::judges(const PlayerEvent* by, const PlayerEvent& target) const {
    return by ? by->IsSelf() : target.IsSelf();
}

void RoomReferee::hit(const Hit& hit) {
    const PlayerEvent &target = hit.target, *by = hit.by.get();
    if (!judges(by, target)) return;
    if (!by) {
        UpMove::now().myHurt = -hit.damage;
        return KqNetLogic::Instance().setUpdateOfDamage();
    }
    if (target.eid < 0) return;
    constexpr float ofBlades = 10;
    if (hit.weapon == Get_Bodyguard) return tell(target, ofBlades, by->vampireRatio - target.reboundHitRatio);
    if (target.getIsWudi()) return;
    if (hit.hurtsAnyway) return tell(target, hit.damage, 0);  // a pet's touch gives no health and takes none
    const float times = target.isMonster && by->arrows().hasDragonDouble ? 2 : 1;
    tell(target, hit.damage * times, hit.vampireRatio - target.reboundHitRatio);
}

/// Reports that the player's hero hurt somebody. `back` is the part of the damage that the hero itself gains as health,
/// or loses by thorns when it is negative.
void RoomReferee::tell(const PlayerEvent& target, float damage, float back) {
    const vec3 place = target.transform().position();
    UpMove& told = UpMove::now();
    told.myHurt += damage * back;
    told.strike(target.eid, damage, {place.x, place.z});
    KqNetLogic::Instance().setUpdateOfDamage();
}

void RoomReferee::ate(PlayerEvent& eater, FoodsController& piece) {
    if (!eater.IsSelf()) return;
    // A frame that was already on its way may show the eaten piece again; it is not eaten twice. Chests do come back.
    const bool isChest = piece.kind() == EEatType::CHEST;
    const vec3 place = piece.transform().worldPosition();
    UpMove& told = UpMove::now();
    if (!isChest && place.x == told.eatObjX && place.z == told.eatObjY && piece.id == told.eatOldId) return;
    if (const MonsterSkillController* box = piece.object().get<MonsterSkillController>()) {
        TipsManager::Instance()->showTips(box->getSkillID(), true);
        eater.skills().switchSkillType(box->getSkillID(), ELearnSkillType::eMonster);
    }
    told.eat(told.eatOldId = piece.id, static_cast<int>(piece.kind()));
    told.eatObjX = place.x;
    told.eatObjY = place.z;
    FoodsManager::Instance()->takeFood(piece, eater.object());
    KqNetLogic::Instance().setUpdateOfEat();
}

void RoomReferee::learned(PlayerEvent& hero, int skillId, ELearnSkillType how) {
    if (!hero.IsSelf()) return;
    UpMove::now().learn(skillId, static_cast<int>(how));
    KqNetLogic::Instance().setUpdateOfSkill();
}

void RoomReferee::attacked(PlayerEvent& hero) {
    if (!hero.IsSelf()) return;
    hero.arrows().drawBy(UpMove::now().skillTime = NetUtil::GetRoomTime());
    KqNetLogic::Instance().setUpdateOfSkill();
}

void RoomReferee::ended(PlayerEvent& fallen) { afterFall(fallen); }

bool RoomReferee::mayAct() const { return !NetManager::Instance()->isLessStrictNetBad(); }
