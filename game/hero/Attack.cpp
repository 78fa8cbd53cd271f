/*
 * Turns presses, leans and releases of the aim into attacks. With a skill in `autoType`, a held
 * aim runs `repeat`, which attacks in rounds until the aim is let go or the hero falls. Otherwise
 * `release` asks `firesOnRelease`, and a charge may come before the shot. Both ways hand over to
 * `ArrowEvent`, which makes the shots. `isReady_` serves the cooldown and the automatic charge
 * alike, while `isCharged_` belongs to the active charge.
 */
#include "game/hero/Attack.h"

#include "engine/motion/Clips.h"
#include "engine/object/Template.h"
#include "game/core/mode/ArenaRules.h"
#include "game/core/sound/AudioManager.h"
#include "game/data/skills/SkillTables.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Referee.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/Look.h"
#include "game/hero/look/Poses.h"
#include "game/hero/skills/SkillController.h"
#include "game/net/online/UpMove.h"

static const Registered<Attack> registered{"Attack"};

void Attack::onCreate() { hero_ = object().get<PlayerEvent>(); }

void Attack::check() {
    // For the heroes of others `jiantou_` stays null, and `showAim` then does nothing.
    if (hero_->IsSelf()) jiantou_ = object().child("jiantou");
    if (ArenaRules::now().firesNonstop) autoType = Barrage_AK47;
    hero_->skills().slowing.add(*this, &Attack::weigh);
    hero_->arrows().fired.add(*this, [this] { Referee::now().attacked(*hero_); });
    tellAim();
}

void Attack::showAim(bool shown) {
    if (jiantou_) jiantou_->setActive(shown);
}

float Attack::heading() const { return headingOf({lastAim_.x, 0, lastAim_.y}); }

void Attack::press(vec2 aim) {
    if (hero_->getIsDead() || !Referee::now().mayAct()) return;
    // While an automatic charge runs, the press is dropped before `isHeld_` is set, and the
    // release that follows starts no second charge.
    if (attackType == EAttackType::eXuliAuto && !isReady_) return;
    if (attackType == EAttackType::eXuliActive) beginCharge();
    // Set before `lean`, which draws the string only while the aim is held, and before the
    // attributes are updated, since `weigh` reads it.
    isHeld_ = true;
    lean(aim);
    hero_->poses().checkAnimation();
    const Weapon& weapon = hero_->arrows().weapon();
    showAim(weapon.use == Weapon::Use::muzzles);
    constexpr float drawVolume = 0.2f;
    if (!weapon.drawSound.empty()) AudioManager::Instance()->playSound(weapon.drawSound, &object(), drawVolume);
    if (autoType != TYPE_END) hero_->skills().updateBaseAttributes();
    keepFiring();
}

/// Fires for as long as the aim is held. Asked in each step, as the skill for that may be learned meanwhile.
void Attack::keepFiring() {
    if (isHeld_ && isReady_ && !isRepeating_ && autoType != TYPE_END) run(repeat());
}

void Attack::lean(vec2 aim) {
    // A centred stick has no direction, so the hero keeps its last aim.
    if (aim == vec2(0)) return;
    lastAim_ = aim;
    face();
    // The pull is the length of the aim, at most 1: (0.3, 0.4) draws half way, (1, 1) all the way.
    if (isHeld_) hero_->arrows().draw(std::min(glm::length(aim), 1.0f));
    tellAim();
}

void Attack::face() const { hero_->look().body().transform().setAngles({0, heading() - 90, 0}); }

/// Notes where the player aims, for the next message to the server.
void Attack::tellAim() const {
    if (!hero_->IsSelf()) return;
    UpMove& told = UpMove::now();
    told.moveX = lastAim_.x;
    told.moveY = lastAim_.y;
}

void Attack::release() {
    isHeld_ = false;
    showAim(false);
    // Stops a charge that is not yet full, but leaves `isCharged_` alone, because `firesOnRelease`
    // still reads it.
    endCharge();
    if (autoType != TYPE_END) hero_->skills().updateBaseAttributes();
    if (firesOnRelease()) {
        if (attackType != EAttackType::eXuliAuto) return useWeapon();
        run(charge());
    }
    hero_->poses().checkAnimation();
}

/// A weapon that fires while it is held is done when it is let go. But after a charge some of them fire once more.
bool Attack::firesOnRelease() const {
    if (hero_->getIsDead()) return false;
    const EWeaponFamily family = hero_->arrows().inHand().family;
    // With a skill that fires during the hold, bows and knives have had their shots by now. Other
    // families still get the one they charged for.
    const bool hasFired = autoType != TYPE_END && (family == eBow || family == eKnife);
    switch (attackType) {
        case EAttackType::eXuliAuto: return isReady_ && !hasFired;
        case EAttackType::eXuliActive: return isCharged_ && !hasFired;
        case EAttackType::eNormal: return autoType == TYPE_END;
    }
    return false;
}

void Attack::useWeapon() {
    ArrowEvent& arrows = hero_->arrows();
    const Weapon& weapon = arrows.weapon();
    if (weapon.use == Weapon::Use::blades) {
        if (isReady_) arrows.createArrows(true);
    } else if (arrows.inHand().family != eThrown) {
        fireVolley();
    }
    playAttack();
}

void Attack::playAttack() {
    // In the order of the weapon families from `eBow` on: the family three after it takes index 3,
    // the javelin clip. A new family needs its clip at the matching place, or the index leaves the
    // array.
    constexpr std::array clips{"attack"_clip,           "attack2"_clip,   "knifeAttack"_clip, "javelinAttack_b"_clip,
                               "ShurikenAttack_b"_clip, "GunAttack"_clip, "DartAttack"_clip};
    const EWeaponFamily family = hero_->arrows().inHand().family;
    const ClipName clip = clips[static_cast<std::size_t>(family - eBow)];
    hero_->poses().play3DAnimation(clip);
    if (family == eThrown) after(hero_->poses().length(clip), &Attack::fireVolley);
}

void Attack::fireVolley() {
    const bool coolsDown = attackType == EAttackType::eNormal;  // the others charge instead
    // Asked here and not only at the release, since a thrown weapon arrives when its clip ends,
    // and the hero may have fallen meanwhile.
    if ((coolsDown && !isReady_) || hero_->getIsDead() || !Referee::now().mayAct()) return;
    hero_->arrows().fire();
    // `repeat` has its own pause between two bursts.
    if (coolsDown && autoType == TYPE_END) coolDown();
}

void Attack::coolDown() {
    isReady_ = false;
    after(hero_->now.hitInter, &Attack::enable);
}

// Charges

Routine Attack::charge() {
    constexpr float charging = 0.75f;
    isReady_ = false;
    hero_->legs().hold(true);
    const Ref<Object> glow = hero_->look().wear("prefab/xuli"_template);
    co_await seconds(charging);
    // Must be true again before `useWeapon`, which lets blades strike only when ready.
    isReady_ = true;
    if (glow) glow->destroy();
    hero_->legs().hold(false);
    if (!hero_->getIsDead()) useWeapon();
}

void Attack::beginCharge() {
    endCharge();
    isCharged_ = false;
    charge_ = game().part<Templates>().copy("prefab/xuli1"_template, &hero_->look().hand());
    // Fits the clip to the charge: one of 1 second with an `xuliTime` of 0.5 plays at speed 2.
    if (Clips* clips = charge_ ? charge_->get<Clips>() : nullptr)
        clips->setSpeed(clips->length("charge"_clip) / xuliTime);
    after(xuliTime, &Attack::completeCharge);
}

void Attack::endCharge() {
    cancel(&Attack::completeCharge);
    if (charge_) charge_->destroy();
}

// Firing while the aim is held

Routine Attack::repeat() {
    isRepeating_ = true;
    while (isHeld_ && !hero_->getIsDead()) {
        ArrowEvent& arrows = hero_->arrows();
        playAttack();
        // `playAttack` has already scheduled the volley of a thrown weapon, so a burst here would
        // fire it twice.
        if (arrows.inHand().family != eThrown) co_await arrows.burst();
        co_await seconds(hero_->now.updateTime);
        // A blade that is still swinging would miss the next attack, and then strike half as often.
        while (isHeld_ && arrows.isSwinging) co_await nextFrame();
    }
    isRepeating_ = false;
}

/// A heavy gun slows its hero while it fires.
void Attack::weigh(Stats& now) {
    // Counts only during the hold, so `press` and `release` both update the attributes. A `value2`
    // of 0.8 turns a speed of 5 into 4; 0 leaves it as it is.
    const SkillData* gun = isHeld_ ? SkillTables::shared().find(autoType) : nullptr;
    if (gun && gun->value2 > 0) now.moveSpeed *= gun->value2;
}
