/*
 * Builds a hero from a plan: takes the common object from the pool, writes the plan's identity
 * into it, dresses it, and then sets up its components one after another. Each step may read what
 * the earlier ones left, so the order is part of the result. Heroes other than the player's own
 * are finished after their scale is set; the own hero also gets its controls and the record of its
 * highest health.
 */
#include "game/hero/makeHero.h"

#include "game/arena/ObjectPool.h"
#include "game/core/GameValues.h"
#include "game/core/debug/KqLog.h"
#include "game/data/heroes/SkinItemConfig.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/EatController.h"
#include "game/hero/HPController.h"
#include "game/hero/legs/Thumbs.h"
#include "game/hero/look/Look.h"
#include "game/hero/skills/SkillController.h"

// Everything but the player's own type goes under AIObjects, unless the plan names a parent.
static Object* homeOf(EPlayerType type) {
    const GameValues& scene = *GameValues::Instance();
    return (type == ePlayer ? scene.GameUI : scene.AIObjects).get();
}

/// Writes every new hero into the log, for developers.
static void trace(const HeroPlan& plan) {
    const KqLog& log = KqLog::shared();
    const bool isOwn = plan.playerType == ePlayer;
    if (!log.TEST_BATTLE_CREATE_ROLE) return;
    // Needs two switches: the general one above, and the one for own or other heroes.
    if (isOwn ? !log.TEST_BATTLE_CREATE_ROLE_OF_SELF : !log.TEST_BATTLE_CREATE_ROLE_OF_OTHER) return;
    std::string by = "网络 createAI";
    if (isOwn) by = (MatchPlan::now().isOnline ? "网络createPlayerFromNet" : " GameValues.createPlayer") + plan.name;
    if (plan.playerType == eMonster) by = "网络 createMonsterByType";
    if (plan.playerType == eEnemy)
        by = (plan.body.empty() ? "网络 createEnemy" : "网络 createMonsterInOnUnlimited") + plan.name;
    Game::current().log().error("创建角色 通过" + by);
}

PlayerEvent& makeHero(const HeroPlan& plan) {
    trace(plan);
    constexpr int everyones = 1;
    Object& object = *ObjectPool::Instance()->GetObjectByName("player/player0"_template,
                                                              plan.parent ? plan.parent : homeOf(plan.playerType));
    object.transform().setPosition(plan.place);
    object.setName(plan.name);

    PlayerEvent& hero = *object.get<PlayerEvent>();
    hero.playerType = plan.playerType;
    hero.skinId = plan.skinId;
    // Has to come before dress(), which takes the body from skinId. Other heroes keep an id that
    // has no row.
    if (hero.IsSelf() && !hero.getCurSkinItemConfig()) hero.skinId = everyones;
    // The body decides, not the type: an eEnemy with a body of its own is a monster too.
    hero.isMonster = !plan.body.empty();
    hero.look().dress(plan.body);
    hero.check(plan.isRevived);
    hero.arrows().check();
    hero.skills().check();
    hero.health().check();
    hero.mouth().check();
    // Look's scale reads the learned skills, so this follows their setup.
    hero.setPlayerScale(1);
    if (!hero.IsSelf()) return hero;
    object.add<Thumbs>();
    hero.health().changed.add(hero.skills(), &SkillController::updateArenaMaxHP);
    // The signal reports only later changes, so the health it starts with is recorded here.
    hero.skills().updateArenaMaxHP();
    return hero;
}
