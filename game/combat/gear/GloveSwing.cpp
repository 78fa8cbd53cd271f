/*
 * Runs a punch as a count of fixed steps: the hero dashes along its aim, blades appear at its
 * hand, slide outwards and are destroyed. begin() resets the count and switches the component on;
 * when a swing is over, the step method starts the next one or switches it off again.
 */
#include "game/combat/gear/GloveSwing.h"

#include "engine/motion/Tween.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/Shot.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/Look.h"

void GloveSwing::begin(int more) {
    step_ = 0;
    left_ = more;
    object().get<Look>()->showTrail(true);
    setEnabled(true);
}

void GloveSwing::onFixedStep() {
    constexpr int dash = 10, outFrom = 11, outUntil = 16, last = 19;
    constexpr float way = 5 * Game::stepTime;
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    // The count runs from 0 to 19, so the step after the twentieth clears up. Death ends the swing
    // early and cancels those still to come.
    if (step_ > last || hero.getIsDead()) {
        drop();
        if (left_ > 0 && !hero.getIsDead()) return begin(left_ - 1);
        hero.look().showTrail(false);
        return setEnabled(false);
    }
    // The aim is read anew in each step, so the dash follows it.
    const vec2 aim = hero.attack().lastAim();
    if (step_ < dash) hero.legs().shift(vec3(aim.x, 0, aim.y) * way);
    // The tenth step is both the last of the dash and the one that makes the blades.
    if (++step_ == dash) strike();
    // The count has already gone up here, so this holds for 12 to 17: the blades slide in six
    // steps.
    if (step_ > outFrom && step_ <= outUntil + 1)
        for (const Ref<Object>& blade : blades_) blade->transform().move({0, way, 0});
}

void GloveSwing::strike() {
    constexpr float size = 1.6f, fist = 0.5f, fading = 0.1f, ahead = 90;  // of the hand
    PlayerEvent& hero = *object().get<PlayerEvent>();
    const Weapon& weapon = Weapon::of(Melee_Sickle, hero.skinId);
    for (const ArrowEvent::Muzzle& place : hero.arrows().blades()) {
        Shot* blade = Shot::make(hero, weapon);
        if (!blade) return;
        blade->object().setParent(&hero.look().hand());
        blade->transform().setScale(size);
        blade->isLasting = true;
        blade->lie(hero.look().hand().transform().worldPosition(), ahead + place.angle);
        blade->transform().move({0, fist, 0});
        blade->transform().setAlpha(0);
        fadeTo(blade->object(), 1, fading);
        blades_.emplace_back(blade->object());
    }
}

void GloveSwing::drop() {
    for (const Ref<Object>& blade : blades_)
        if (blade) blade->destroy();
    blades_.clear();
}
