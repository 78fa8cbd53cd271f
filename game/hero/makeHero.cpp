#include "game/hero/makeHero.h"

#include "game/arena/ObjectPool.h"
#include "game/core/GameValues.h"
#include "game/data/SkinItemConfig.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/EatController.h"
#include "game/hero/HPController.h"
#include "game/hero/Look.h"
#include "game/hero/SkillController.h"
#include "game/hero/Thumbs.h"

static Object* homeOf(EPlayerType type) {
    const GameValues& scene = *GameValues::Instance();
    return (type == ePlayer ? scene.GameUI : scene.AIObjects).get();
}

PlayerEvent& makeHero(const HeroPlan& plan) {
    constexpr int everyones = 1;
    Object& object = *ObjectPool::Instance()->GetObjectByName("player/player0"_template);
    object.setParent(plan.parent ? plan.parent : homeOf(plan.playerType));
    object.transform().setPosition(plan.place);
    object.setName(plan.name);

    PlayerEvent& hero = *object.get<PlayerEvent>();
    hero.playerType = plan.playerType;
    hero.skinId = plan.skinId;
    if (hero.IsSelf() && !hero.getCurSkinItemConfig()) hero.skinId = everyones;
    hero.isMonster = !plan.body.empty();
    hero.look().dress(plan.body);
    hero.check(plan.isRevived);
    hero.arrows().check();
    hero.skills().check();
    hero.health().check();
    hero.mouth().check();
    hero.setPlayerScale(1);
    if (hero.IsSelf()) object.add<Thumbs>();
    return hero;
}
