/*
 * Picks and plays the clips of a hero's body. Clips that repeat follow the legs, the hand and the
 * weapon's family through checkAnimation. A clip that plays once holds that choice back until its
 * timer calls onMomentOver, which chooses afresh. Both kinds go through play3DAnimation, the one
 * place that sets inMoment_ and refuses clips for the dead.
 */
#include "game/hero/look/Poses.h"

#include "engine/motion/Clips.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/Look.h"
#include "game/hero/look/PlayerEffect.h"
#include "game/net/online/Whereabouts.h"

static const Registered<Poses> registered{"Poses"};

namespace {

/// The clips of a hero, by the family of its weapon. Weapons that are raised to aim have other clips for that.
struct Stance {
    ClipName stand, run, aim, aimRunning, flinch = "hit"_clip;
};
// The position is the number of the weapon's family, so the order must match that enum. Rows with
// four clips flinch with "hit".
constexpr std::array<Stance, 8> stances{{
    {"stand1"_clip, "run1"_clip, "stand1"_clip, "run1"_clip},
    {"stand1"_clip, "run1"_clip, "stand2"_clip, "run2"_clip},  // bows
    {"stand1"_clip, "run1"_clip, "stand3"_clip, "run3"_clip},  // what is thrown
    {"knifeStand"_clip, "knifeRun"_clip, "knifeStand"_clip, "knifeRun"_clip, "knifeHit"_clip},
    {"javelinStand"_clip, "javelinRun"_clip, "javelinready"_clip, "javelinReadyRun"_clip},
    {"ShurikenStand"_clip, "ShurikenRun"_clip, "ShurikenReady"_clip, "ShurikenReadyRun"_clip},
    {"GunStand"_clip, "GunRun"_clip, "GunStand"_clip, "GunRun"_clip, "GunHit"_clip},
    {"DartStand"_clip, "DartRun"_clip, "DartReady"_clip, "DartReadyRun"_clip},
}};

const Stance& stanceOf(const PlayerEvent& hero) {
    const auto family = static_cast<std::size_t>(hero.arrows().inHand().family);
    // A family outside the table, even a negative one, which becomes huge in the cast, uses the
    // first row.
    return stances[family < stances.size() ? family : 0];
}

}  // namespace

// Looked up through Look at each call, so the hero must have been dressed before any clip is
// played.
Clips& Poses::clips() const { return *object().get<Look>()->body().get<Clips>(); }

void Poses::onBegin() {
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    hero.legs().changed.add(*this, &Poses::checkAnimation);
    checkAnimation();
}

void Poses::play3DAnimation(ClipName clip) {
    if (object().get<PlayerEvent>()->getIsDead() && clip != "dead") return;
    // Drops the timer of an earlier clip, which would otherwise cut this one short.
    cancel(&Poses::onMomentOver);
    // "dead" starts no timer although it ends, so nothing follows it and the body stays down.
    inMoment_ = clips().ends(clip) && clip != "dead";
    if (!inMoment_) return clips().crossFade(clip, 0.1f);
    clips().play(clip);
    after(clips().length(clip), &Poses::onMomentOver);
}

void Poses::changePlayerState1(EDirectionState state) {
    // In the order of EDirectionState, whose value is the index.
    constexpr std::array clips{"player_up"_clip, "player_down"_clip, "player_left"_clip, "player_right"_clip};
    const auto way = static_cast<std::size_t>(state);
    if (way < clips.size()) play3DAnimation(clips[way]);
}

void Poses::checkAnimation() {
    // The legs may change during a hit; that change is not lost, since onMomentOver reads their
    // state again.
    if (inMoment_) return;
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    const Stance& stance = stanceOf(hero);
    const bool runs = hero.legs().isMoving(), aims = hero.attack().isHeld();
    play3DAnimation(runs ? (aims ? stance.aimRunning : stance.run) : (aims ? stance.aim : stance.stand));
}

void Poses::onMomentOver() {
    inMoment_ = false;
    checkAnimation();
}

float Poses::length(ClipName clip) const { return clips().length(clip); }
void Poses::flinch() { play3DAnimation(stanceOf(*object().get<PlayerEvent>()).flinch); }

void Poses::checkMonsterStartAnimation(std::int64_t eTime) {
    constexpr std::int64_t fresh = 2250;  // milliseconds
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    // The first call for a monster uses up its appearance, even if it turns out to be too late for
    // the clip.
    if (!hero.isMonster || std::exchange(hasAppeared_, true)) return;
    // With an eTime of 10000 the clip still plays at a server time of 12249, but no longer at
    // 12250.
    if (Whereabouts::now().serverTime - eTime >= fresh) return checkAnimation();
    play3DAnimation("appear"_clip);
    PlayerEffect::Instance()->monsterAppear(hero);
}
