/*
 * Plays a hero's reactions to hits, from a flinch and a push to its fall. `playFellGround` runs
 * once: it tells the listeners of `fell`, takes the hero out of collisions, starts the clip and
 * the slide, and schedules dust, sound and fading. The `Referee` hears of the end only when the
 * fade has finished. `setLastHitAngle` has to come before the fall, as both the pose and the slide
 * use that heading.
 */
#include "game/hero/Fall.h"

#include "engine/motion/Tween.h"
#include "engine/space/Body.h"
#include "engine/space/Collider.h"
#include "game/arena/ObjectPool.h"
#include "game/core/Utils.h"
#include "game/core/mode/ArenaRules.h"
#include "game/core/sound/AudioManager.h"
#include "game/data/heroes/SkinItemConfig.h"
#include "game/hero/Referee.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/Look.h"
#include "game/hero/look/PlayerEffect.h"
#include "game/hero/look/Poses.h"

static const Registered<Fall> registered{"Fall"};

void Fall::Hitted(float heading, float repel) {
    if (isHitted()) return;
    constexpr float push = 0.84f;
    // A hero that cannot be pushed gets strength 0 but still flinches. Otherwise a `repel` of 10
    // in an arena with `push` 1 gives 8.4.
    const float strength = canHitBack ? repel * push * ArenaRules::now().push : 0;
    object().get<Body>()->push(Utils::wayOf(heading) * strength, 7.0f / Game::stepsPerSecond);
    object().get<Poses>()->flinch();
}

bool Fall::isHitted() const { return object().get<Body>()->isPushed(); }

bool Fall::getCanHitted(bool isShownOnly) {
    constexpr std::uint64_t interval = Game::stepsPerSecond * 3 / 10;
    // Index 0 is for touches that count, 1 for those only shown. With an interval of 15 steps, a
    // touch in step 100 closes its gate through step 115, and step 116 is the first to count
    // again.
    std::uint64_t& opens = gatesOpen_.at(isShownOnly);
    if (game().steps() <= opens) return false;
    opens = game().steps() + interval;
    return true;
}

void Fall::CritAnimation() {
    Object* mark = ObjectPool::Instance()->GetObjectByName("prefab/Animator/CritAnimate"_template, &object());
    if (mark) mark->setName("crit");
}

void Fall::playFellGround() {
    if (isDead_) return;
    // Set before `fell` is sent, so that a listener which leads back here finds the fall already
    // begun.
    isDead_ = true;
    fell();
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    hero.legs().stand();
    object().get<BoxCollider>()->setEnabled(false);
    for (const char* part : {"yinying", "rotateDun", "rotateSh", "baby"})
        if (Object* found = object().child(part)) found->hide();

    if (hero.isMonster) PlayerEffect::Instance()->monsterDead(hero);
    hero.look().fallTowards(lastHitAngle_);
    hero.poses().play3DAnimation("dead"_clip);
    PlayerEffect::Instance()->goDown(hero);
    after(0.27f, &Fall::stirDust);  // when it touches the ground
    if (const SkinItemConfig* skin = hero.getCurSkinItemConfig(); skin && !skin->deathshow.empty())
        hero.look().wear("{skin.deathshow}"_templates(skin->deathshow));
    run(deadMove(Utils::wayOf(lastHitAngle_) * 0.05f));
    AudioManager::Instance()->playSound("dead{1-6}"_sounds(game().random().whole(1, 7)), &object(), 0.5f);
    after(0.05f, &Fall::playDeadSound);
    after(0.5f, &Fall::dead);
}

/// Slides on in the direction of the hit, and slows down.
Routine Fall::deadMove(vec3 step) {
    constexpr int steps = 36, fast = 10;
    for (int i = 0; i < steps; ++i) {
        // The whole-number division gives angles from 0 to 87 degrees. Step 12 has 30 degrees and
        // so half the speed, and the last step hardly moves. The first ten steps go twice as far.
        const float slowed = 1 - std::sin(glm::radians(static_cast<float>(i * 10 / 4)));
        object().get<Legs>()->shift(step * slowed * (i < fast ? 2.0f : 1.0f));
        co_await nextFrame();
    }
}

void Fall::stirDust() { object().get<Look>()->wear("Effect/puff"_template); }
void Fall::playDeadSound() { AudioManager::Instance()->playSound("fellground"_sound, &object(), 0.5f); }

void Fall::dead() {
    fadeTo(object().get<Look>()->body(), 0, 1).finished.add(*this, [this] {
        Referee::now().ended(*object().get<PlayerEvent>());
    });
}
