/*
 * Turns each frame of the server into copies of heroes and monsters that move and fight here. A
 * frame first updates or creates the copies it names, then a sweep hides, forgets or destroys
 * those it leaves out. The copies are kept by entity id in enemyDic_, while their objects live on
 * their own, so an entry can go before its object does. A new copy is fully set up before it gets
 * its first update.
 */
#include "game/combat/EnemyManager.h"

#include "engine/space/Collider.h"
#include "game/activities/NianShouDataManager.h"
#include "game/arena/FoodsManager.h"
#include "game/combat/gear/Pets.h"
#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/ConditionManager.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/EatController.h"
#include "game/hero/Fall.h"
#include "game/hero/HPController.h"
#include "game/hero/look/Look.h"
#include "game/hero/makeHero.h"
#include "game/hero/skills/SkillController.h"
#include "game/net/online/Identity.h"
#include "game/net/online/UpMove.h"

template class Singleton<EnemyManager>;

void EnemyManager::onCreate() {
    FoodsManager::Instance()->eaten.add(*this, [](const FoodsController& piece, const Object& eater) {
        if (const PlayerEvent* hero = eater.get<PlayerEvent>()) hero->mouth().taste(piece);
    });
}

static void show(PlayerEvent& hero, bool shown) {
    if (Pets* pets = hero.object().get<Pets>()) pets->babyShow(shown);
    hero.object().setActive(shown);
}

void EnemyManager::onEnemyUpdate(const Heros& heros) {
    constexpr std::size_t most = 255;  // more than that the ranks of a room cannot number
    const int user = Identity::now().userId();
    for (const auto& [id, told] : heros) {
        // The player's own hero is in the frame too, but must not get a copy.
        if (told.userId == user) continue;
        const auto known = enemyDic_.find(id);
        // An id may still be listed when its copy is gone. The hero is then null, and the id is
        // treated as new.
        EnemyMove* copy = known == enemyDic_.end() ? nullptr : known->second.get();
        PlayerEvent* hero = copy ? copy->object().get<PlayerEvent>() : nullptr;
        // While no frame reached us it may have come back to life, or its id may have gone to another monster.
        const bool isAnother =
            hero && (hero->getIsDead() ? told.hp > 0 : hero->skills().isMonsterHaveRebuild(told.newSkilLDic));
        // A living copy whose id now means another monster is destroyed here. A dead one only
        // loses its entry below.
        if (hero && isAnother && !hero->getIsDead()) hero->object().destroy();
        if (!hero || isAnother) {
            enemyDic_.erase(id);
            // The entry is already erased, so whoever is turned away here is tried again with the
            // next frame. The portion is asked last, only for somebody who would otherwise get a
            // copy.
            if (told.hp <= 0 || enemyDic_.size() >= most || !arrivals_.take()) continue;
            copy = createEnemy(told);
            enemyDic_[id] = copy;
            hero = copy->object().get<PlayerEvent>();
        }
        // Hiding a copy made it forget its last timestamp, so this update puts a returning one
        // straight to its place.
        show(*hero, true);
        copy->onNetUpdate(told);
    }
    // Counted once, before the sweep: with 255 copies of which ten are missing from the frame, all
    // ten go, not just one.
    const bool isFull = enemyDic_.size() >= most;  // those out of sight make room
    std::erase_if(enemyDic_, [&](const auto& one) {
        const auto& [id, copy] = one;
        if (heros.contains(id)) return false;
        PlayerEvent* hero = copy ? copy->object().template get<PlayerEvent>() : nullptr;
        if (!hero || hero->getIsDead()) return true;
        show(*hero, false);
        if (isFull) hero->object().destroy();
        return isFull;
    });
}

bool EnemyManager::isMonster(const SocketHeroData& told) {
    constexpr std::int64_t lastHero = 999'999;
    // Where the mode has monsters, id 999999 is still a hero and 1000000 is a monster.
    return ModeRules::now().hasMonsters && told.entityId > lastHero;
}

static constexpr int dragon = 2;

/// During the hunt for the New-Year beast, the dragon looks like that beast.
static TemplateName bodyOf(int monster) {
    constexpr int festive = 5;
    const bool isBeast = monster == dragon && NianShouDataManager::Instance()->canReporteKillNianShou();
    return "monster/mm{monsters.skinId}"_templates(isBeast ? festive : monster);
}

/// No hit pushes it, it eats nothing, and the server says how large it is.
static void makeMonster(PlayerEvent& hero, const SocketHeroData& told) {
    hero.fall().canHitBack = false;
    hero.object().at<BoxCollider>("box_eat").setEnabled(false);
    hero.look().setBodySize(told.type == 1 ? 2 : told.type == 2 ? 1.5f : 1);

    hero.isBigDragon = told.skinId == dragon;
    NianShouDataManager& hunt = *NianShouDataManager::Instance();
    if (hero.isBigDragon) hero.fall().fell.add(hunt, [&hunt] { hunt.SetBigDragonStatus(true); });
}

EnemyMove* EnemyManager::createEnemy(const SocketHeroData& told) const {
    constexpr int everyones = 1;
    HeroPlan plan{.playerType = eEnemy,
                  .skinId = told.skinId,
                  .name = told.nickName,
                  .place = {told.point.x, PlayerEvent::playerY, told.point.y}};
    // For a monster the skin number chooses a body, so it is not looked up among the heroes'
    // skins. A hero with an unknown skin gets skin 1.
    if (isMonster(told))
        plan.body = bodyOf(told.skinId);
    else if (!ConditionManager::Instance()->getSkinItemConfig(told.skinId))
        plan.skinId = everyones;
    PlayerEvent& hero = makeHero(plan);
    hero.eid = told.entityId;
    hero.base.defence = hero.now.defence = 0;  // the server counts
    hero.health().setMaxHP(told.hpMax);
    hero.health().setHP(told.hp);
    if (hero.isMonster) makeMonster(hero, told);
    EnemyMove& move = hero.object().add<EnemyMove>();
    // Must come before the first onNetUpdate: it notes the time of the told skill, so that an
    // attack from before this copy existed is not played.
    move.init(told);
    return &move;
}

std::vector<Object*> EnemyManager::getAllEnemys() const {
    std::vector<Object*> seen;
    for (const auto& [id, copy] : enemyDic_)
        if (copy && copy->object().isActive()) seen.push_back(&copy->object());
    return seen;
}

void EnemyManager::Clear() {
    enemyDic_.clear();
    // AIManager clears its bots through this same parent, so any bots under it go as well.
    if (const Ref<Object>& all = GameValues::Instance()->AIObjects) all->destroyChildren();
    UpMove::now().skillTime = 0;
}
