/*
 * Turns the touch of a shot into a hit. The weapon's kind of touch decides whether the first
 * contact counts, the continuing one, or both; continuing contact is limited by a pause that the
 * target keeps. victim() sorts out whom the shot may hurt, then hit() works out the damage, has
 * land() show it and reports it to the Referee. A shield takes another path and can end the shot
 * without any damage. damage() and land() are static, so they need no Strike.
 */
#include "game/combat/Strike.h"

#include "engine/space/Collider.h"
#include "game/combat/Flight.h"
#include "game/core/mode/ModeRules.h"
#include "game/core/sound/AudioManager.h"
#include "game/data/skills/SkillTables.h"
#include "game/hero/Fall.h"
#include "game/hero/Friends.h"
#include "game/hero/Referee.h"
#include "game/hero/look/PlayerEffect.h"
#include "game/hero/skills/SkillController.h"

static const Registered<Strike> registered{"Strike"};

void Strike::onEnter(Collider& other) {
    if (!shot_->weapon) return;
    // For this kind the first contact also has to respect the pause, as in onStay().
    if (shot_->weapon->touch == Weapon::Touch::stay) return touch(other);
    if (other.tag() == "Dun") return meetShield(other);
    PlayerEvent* target = shot_->owner ? victim(other) : nullptr;
    if (!target) return;
    if (shot_->weapon->touch == Weapon::Touch::both) isDue(*target);  // starts the pause between touches
    hit(*target);
    // Comes after hit(), which still reads the shot. Lasting and piercing shots go on to other
    // targets.
    if (!shot_->isLasting && !shot_->weapon->pierces) object().destroy();
}

void Strike::onStay(Collider& other) {
    // A weapon that hurts on entering ignores the contact that follows.
    if (shot_->weapon && shot_->weapon->touch != Weapon::Touch::enter) touch(other);
}

void Strike::touch(const Collider& other) {
    PlayerEvent* target = victim(other);
    if (target && isDue(*target)) hit(*target);
}

/// Whether the pause since the last touch is over. Then another one begins.
bool Strike::isDue(const PlayerEvent& target) const {
    return target.fall().getCanHitted(!Referee::now().judges(shot_->owner.get(), target));
}

/// The hero that was touched. Null for the shot's own hero and its friends, who are not hurt.
PlayerEvent* Strike::victim(const Collider& other) const {
    if (other.tag() != "Player") return nullptr;
    PlayerEvent* target = other.object().get<PlayerEvent>();
    return target && shot_->owner != target && !Utils::isFriend(shot_->side, *target) ? target : nullptr;
}

void Strike::meetShield(const Collider& shield) {
    // Such shots pass through shields and can still reach the hero behind.
    if (shot_->isLasting || shot_->weapon->pierces) return;
    const PlayerEvent* bearer = shield.object().getInParents<PlayerEvent>();
    // The shot also passes the shields of its own hero and that hero's friends.
    if (!bearer || shot_->owner == bearer || Utils::isFriend(shot_->side, *bearer)) return;
    constexpr float volume = 0.3f;
    AudioManager::Instance()->playSound("arrowwall"_sound, &object(), volume);
    object().destroy();
}

float Strike::damage(const Shot& shot, const PlayerEvent& target, float luck) {
    constexpr float least = 5, most = 50;
    // With a hit of 20, a luck of 1.5, a defence of 4 and a hitted factor of 1, this gives 26.
    // Luck multiplies before defence is taken off.
    float damage = (shot.hit * luck - target.now.defence) * target.now.hitted;
    const auto guard = target.m_decList.find(shot.weapon->guard);
    // TYPE_END stands for a weapon without a guard. A guard of 0.25 turns 26 into 19.5.
    if (shot.weapon->guard != TYPE_END && guard != target.m_decList.end()) damage *= 1 - guard->second;
    // The limits hold for the damage up to here, critical factor included. The two ratios below
    // come later and can leave the range: 5 with a ratio of 0.5 becomes 2.5.
    damage = std::clamp(damage * ModeRules::now().damage, least, most);
    if (shot.weapon->type == Change_Radial) damage *= target.nailRatio;
    const PlayerEvent* owner = shot.owner.get();
    if (owner && owner->skills().level < target.skills().level) damage *= owner->chanllengeRatio;
    return damage;
}

void Strike::land(PlayerEvent& target, const PlayerEvent* by, float heading, float push) {
    PlayerEffect::Instance()->Hitted(target);
    target.fall().Hitted(heading, push);
    target.fall().setLastHitAngle(heading);
    const int one = target.game().random().whole(1, 4);
    const SoundName sound = target.IsSelf() ? "hurt{1-3}"_sounds(one) : "hitother{1-3}"_sounds(one);
    constexpr float bright = 1.3f;  // the player's own hits are louder
    // Without a known attacker the hit gets the ordinary volume.
    const bool isOurs = by && by->IsSelf();
    AudioManager::Instance()->playSound(sound, &target.object(), isOurs ? 5 : 1, isOurs ? bright : 1);
}

/// The factor of a critical hit, or 1.
static float critical() {
    float factor = 1;
    for (const int skill : {Special_Crit, New_Special_Crit})
        if (const SkillData* row = SkillTables::shared().find(skill); row && row->value2 > 0) factor *= row->value2;
    // The factors multiply, so 1.5 and 2 give 3. A missing row, or a value of 0 or less, leaves
    // the factor alone.
    return factor;
}

/// Critical hits are drawn again for each hit, even if a weapon hits many times.
void Strike::hit(PlayerEvent& target) {
    const Weapon& weapon = *shot_->weapon;
    const Ref<PlayerEvent> owner = shot_->owner;
    Random& luck = shot_->luck ? *shot_->luck : game().random();
    // With a rate of 0 no random number is drawn, so the sequence of the generator does not move
    // on.
    const bool isCrit = shot_->critRate > 0 && luck.chance(shot_->critRate);
    const float taken = damage(*shot_, target, isCrit ? critical() : 1);
    // Without an owner, or with a weapon that does not push, the push is 0.
    land(target, owner.get(), shot_->heading(), owner && weapon.pushes ? owner->now.repel : 0);
    Referee::now().hit({target, owner, taken, weapon.type, isCrit, shot_->vampireRatio});

    PlayerEffect& effects = *PlayerEffect::Instance();
    if (isCrit) target.fall().CritAnimation();
    // The screen shakes just for hits that the player's own hero gives or takes.
    if ((owner && owner->IsSelf()) || target.IsSelf()) effects.shake();
    if (owner && shot_->vampireRatio > 0) effects.Vampire(*owner);
    if (Flight* flight = object().get<Flight>()) flight->onHit();
}
