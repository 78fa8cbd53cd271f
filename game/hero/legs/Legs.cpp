/*
 * Turns directions into the velocity of the hero's body. `run`, `stroll` and `stand` only note
 * what is wanted, and `onFixedStep` applies it together with the pushes gathered by `shift`. Each
 * frame then ends with a check against the arena's edge.
 */
#include "game/hero/legs/Legs.h"

#include "engine/space/Body.h"
#include "engine/space/Collider.h"
#include "game/arena/map/MapRandomer.h"
#include "game/core/sound/AudioManager.h"
#include "game/hero/legs/WallHop.h"
#include "game/hero/look/Look.h"

static const Registered<Legs> registered{"Legs"};

void Legs::onCreate() {
    hero_ = object().get<PlayerEvent>();
    body_ = object().get<Body>();
}

bool Legs::run(vec2 way) {
    constexpr float least = 0.15f;
    const float length = glm::length(way);
    if (hero().getIsDead() || isHopping_ || isHeld_) {
        // `lastWay_` and `isMoving_` stay as they are, so a hop neither loses its direction nor
        // reports a stop.
        way_ = vec2(0);
        return false;
    }
    // Written this way round so that a length that is not a number also means standing.
    if (!(length >= least)) {
        stand();
        return false;
    }
    way_ = lastWay_ = way / length;
    pace_ = 0;
    setIsMoving(true);
    playRunSound();
    return true;
}

void Legs::stroll(vec2 velocity) {
    const float pace = glm::length(velocity);
    // `run` gets length 1, so even a velocity of 0.1 passes its limit. It also clears `pace_`,
    // which is why the pace is set afterwards.
    if (pace > 0 && run(velocity / pace)) pace_ = pace;
}

void Legs::stand() {
    way_ = vec2(0);
    setIsMoving(false);
}

void Legs::hold(bool held) {
    isHeld_ = held;
    if (held) stand();
}

void Legs::setIsMoving(bool moves) {
    if (std::exchange(isMoving_, moves) != moves) changed(moves);
}

void Legs::onFixedStep() {
    const bool runs = way_ != vec2(0);
    const vec2 way = runs ? way_ : drifts && !hero().getIsDead() ? lastWay_ : vec2(0);
    const float speed = runs && pace_ > 0 ? pace_ : hero().now.moveSpeed;
    // A shift is a distance. Divided by the step's time it is covered in exactly one step, and the
    // exchange keeps it from counting again.
    body_->setVelocity(vec3(way.x, 0, way.y) * speed + std::exchange(shift_, vec3(0)) / Game::stepTime);
}

void Legs::onFrame() { modifyPosition(); }

void Legs::modifyPosition() {
    const float edge = MapRandomer::Instance()->mapSize / 2 - hero().look().playerCurrentScale() / 4;
    const vec3 place = transform().position();
    if (std::abs(place.x) <= edge && std::abs(place.z) <= edge) return;
    transform().setPosition({std::clamp(place.x, -edge, edge), PlayerEvent::playerY, std::clamp(place.z, -edge, edge)});
}

void Legs::setThroughWall() { hero().gear<WallHop>(); }

void Legs::setThroughBlankG() { object().at<BoxCollider>("box_blankground").setEnabled(false); }

/// Only the player's own hero makes the sound of steps.
void Legs::playRunSound() {
    constexpr double pause = 0.3;
    if (!hero().IsSelf() || game().time() < nextSound_) return;
    nextSound_ = game().time() + pause;
    AudioManager::Instance()->playSound("run{1-4}"_sounds(game().random().whole(1, 5)), &object(), 0.5f);
}
