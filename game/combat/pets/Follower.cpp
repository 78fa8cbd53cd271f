/*
 * Moves a pet after its hero and fires its shots. Each step first follows and then lets the
 * derived class fight. `shoot` fires and reports an attack, while `repeat` only fires one that a
 * frame reported; both share `launch`.
 */
#include "game/combat/pets/Follower.h"

#include "game/core/sound/AudioManager.h"
#include "game/hero/Shot.h"
#include "game/hero/look/Look.h"

void Follower::act() {
    follow();
    fight();
}

/// Starts slowly, runs faster and faster, and stops as soon as it is near.
void Follower::follow() {
    constexpr float near = 1, faster = 0.1f, fastest = 5, farthest = 0.5f;
    const float size = hero()->look().playerCurrentScale();
    const vec2 place = station_ * size + stray_;
    vec3 way = hero()->transform().worldPosition() - transform().worldPosition() + vec3(place.x, 0, place.y);
    way.y = 0;
    // Near its station it loses its pace and its stray, so the next run starts slowly and gets a
    // new stray.
    if (glm::length(way) <= near * size) {
        pace_ = 0;
        stray_ = vec2(0);
        return makeRoom();
    }
    Random& chance = game().random();
    if (strays_ && stray_ == vec2(0)) stray_ = {chance.real(-farthest, farthest), chance.real(-farthest, farthest)};
    go(way, pace_);
    // From rest it takes 50 steps to reach full pace, 0.1 more in each.
    pace_ = std::min(pace_ + faster, fastest);
}

/// Strolls to its side of the hero, so that it does not cover it.
void Follower::makeRoom() {
    constexpr float near = 0.1f, speed = 1.5f;
    const vec2 place = rests_ * hero()->look().playerCurrentScale();
    vec3 way = hero()->transform().worldPosition() + vec3(place.x, 0, place.y) - transform().worldPosition();
    way.y = 0;
    if (glm::length(way) > near)
        go(way, speed);
    else
        setRuns(false);
}

void Follower::go(vec3 way, float speed) {
    // Callers come only with a way longer than their `near`, because a zero way cannot be
    // normalised.
    transform().setWorldPosition(transform().worldPosition() + glm::normalize(way) * speed * Game::stepTime);
    setRuns(true);
    if (game().time() > looksUntil_) face(headingOf(way));
}

void Follower::shoot(float heading) {
    launch(heading);
    face(heading);
    keepLooking();
    // As the sign is 1 or -1, the same formula leads back: with zero 360 and sign -1, heading 90
    // is sent as 270, and `repeat` gets 360 - 270 = 90.
    const float angle = sign_ * (heading - zero_);
    tell(angle, {std::cos(glm::radians(angle)), std::sin(glm::radians(angle))});
}

void Follower::launch(float heading) {
    constexpr float softly = 0.5f;
    const Weapon& weapon = Weapon::of(static_cast<ESkillType>(weapon_));
    playAttack();
    AudioManager::Instance()->playSound(weapon.sound, &object(), weapon.volume * softly);
    // A fan of -15, 0 and 15 at heading 90 sends shots to 75, 90 and 105.
    for (const float aside : fan_) {
        Shot* shot = Shot::make(*hero(), weapon);
        if (!shot) return;
        shot->hit = hit_;
        shot->range = range_;
        // Without a speed of its own, a hero's 8 and a part of 0.5 give 4.
        shot->speed = speed_ > 0 ? speed_ : hero()->now.hitSpeed * speedPart_;
        shot->transform().setScale(shot->transform().scale() * size_);
        shot->trajectory = shot->scaleType = TYPE_END;  // only the hero's own shots bend or grow
        shot->leave(transform().worldPosition(), heading + aside);
    }
}

// In a room

void Follower::repeat(float angle) { launch(zero_ + sign_ * angle); }

float Follower::headingOfWay(vec2 way) const { return zero_ + sign_ * glm::degrees(std::atan2(way.y, way.x)); }
