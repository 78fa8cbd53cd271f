/*
 * Fills lairs with monsters and replaces those that fall. createMonster() matches a free lair with
 * a row of the wanted strength from m_monsterList, so that list must be set before.
 * MonsterController then runs the monster and reports its fall to monsterDead(), which gives the
 * reward and orders the next one.
 */
#include "game/combat/MonsterManager.h"

#include "engine/object/World.h"
#include "game/arena/MonsterSkillController.h"
#include "game/arena/ObjectPool.h"
#include "game/arena/map/MapRandomer.h"
#include "game/combat/MonsterController.h"
#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/hero/LevelManager.h"
#include "game/hero/makeHero.h"
#include "game/hero/skills/SkillController.h"
#include "game/net/online/UpMove.h"

template class Singleton<MonsterManager>;

void MonsterManager::initMonsterData() {
    lairs_.clear();
    const Object* all = game().world().find("Monster");
    if (!all) return Debugger::LogError("==========monsterNode not found !!!");
    // Counts up from "1" and stops at the first missing number, so a gap hides the lairs behind
    // it.
    for (int number = 1; Object* place = all->child(std::to_string(number)); ++number) lairs_.push_back({*place, {}});
    if (lairs_.size() < 2) return;
    // Once the free lairs run out, the remaining calls make nothing.
    for (const int strength : {0, 0, 1, 1, 2, 3}) createMonster(strength);
}

void MonsterManager::createMonster(int strength) {
    std::vector<Lair*> free;
    for (Lair& lair : lairs_)
        if (lair.place && !lair.monster) free.push_back(&lair);
    std::vector<const MonsterData*> kinds;
    for (const MonsterData& kind : m_monsterList)
        if (kind.strength == strength) kinds.push_back(&kind);
    if (free.empty() || kinds.empty()) return;

    Lair& lair = *game().random().any(free);
    const MonsterData& data = *game().random().any(kinds);
    const vec3 place = lair.place->transform().worldPosition();
    PlayerEvent& monster = makeHero({.playerType = eMonster,
                                     .skinId = data.skinId,
                                     .name = "",
                                     .place = {place.x, PlayerEvent::playerY, place.z},
                                     .body = "monster/mm{monsters.skinId}"_templates(data.skinId)});
    // The monster must stand in its place by now, as its lair is read from there.
    monster.object().add<MonsterController>().setMonsterData(data);
    lair.monster = monster.object();
}

void MonsterManager::monsterDead(const MonsterController& monster) {
    constexpr float part = 0.5f, pause = 2;
    const MonsterData& data = monster.data();
    // The kind of the fallen monster decides how strong the next one is.
    after(pause, [this, strength = static_cast<int>(data.type)] { createMonster(strength); });
    // Online the whole experience is noted, cut to an integer; at home half of it is added, so 10
    // gives 5.
    if (MatchPlan::now().isOnline)
        UpMove::now().incExp = static_cast<int>(data.exp);
    else
        LevelManager::Instance()->addExp(data.exp * part);

    const PlayerEvent* own = PlayerEvent::own();
    if (!own) return;
    int skill = SkillPool::none;
    // The second draw comes only when the first fails, so normalPoint is a share of what
    // unusualPoint leaves.
    if (game().random().chance(data.unusualPoint))
        skill = SkillPool::getMonsterV2();
    else if (game().random().chance(data.normalPoint))
        skill = own->skills().pool.getMonsterV1();
    if (skill != SkillPool::none) createSkill(skill, monster.transform().worldPosition());
}

void MonsterManager::createSkill(int skillid, vec3 position) const {
    Object* drop = ObjectPool::Instance()->GetObjectByName("prefab/monsterSkill"_template,
                                                           GameValues::Instance()->BabyObjects.get());
    if (!drop) return;
    // Only x and z come from the monster; the height is that of the ground.
    drop->transform().setPosition({position.x, MapRandomer::ground, position.z});
    drop->get<MonsterSkillController>()->setSkillID(skillid);
}
