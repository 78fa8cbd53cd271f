/*
 * Steps a part between 0 and 1 and passes its eased or curved share to `show`, which writes it to
 * the object. `onFrame` first waits out the delay; at an end, `finish` turns, begins again or
 * stops. The functions at the bottom set up such tweens and start them.
 */
#include "engine/motion/Tween.h"

#include <algorithm>

#include "engine/object/Game.h"

static const Registered<MoveTween> move{"moveTween"};
static const Registered<TurnTween> turn{"turnTween"};
static const Registered<ScaleTween> scale{"scaleTween"};
static const Registered<AlphaTween> alpha{"alphaTween"};
static const Registered<FlyTween> fly{"flyTween"};

void Tween::play(int direction) {
    direction_ = direction;
    plays_ = true;
    // Only at its starting end does a tween wait anew; midway, the time already waited is kept.
    if (part_ == (direction > 0 ? 0.0f : 1.0f)) waited_ = 0;
}

void Tween::showAfter(float time) { show(curve.empty() ? eased(ease, time) : curve.at(time)); }

void Tween::restart() {
    part_ = 0;
    waited_ = 0;
    play(1);
    showAfter(0);
}

void Tween::jumpTo(float part) {
    part_ = part;
    plays_ = false;
    showAfter(part);
}

void Tween::onEnable() {
    if (plays_ && waited_ == 0 && part_ == 0 && delay <= 0) showAfter(0);
}

void Tween::onFrame() {
    if (!plays_) return;
    waited_ += Game::stepTime;
    constexpr float rounding = 1e-4f;
    if (waited_ <= delay + rounding) return;
    part_ = duration > 0 ? std::clamp(part_ + static_cast<float>(direction_) * Game::stepTime / duration, 0.0f, 1.0f)
                         : static_cast<float>(direction_ > 0);
    // Summed steps can miss an end by a hair, but the test below and the one in `play` compare
    // exactly.
    if (part_ > 1 - rounding) part_ = 1;
    if (part_ < rounding) part_ = 0;
    showAfter(part_);
    if (part_ == (direction_ > 0 ? 1.0f : 0.0f)) finish();
}

void Tween::finish() {
    // `waited_` stays as it is, so further swings and rounds do not repeat the delay.
    if (swings)
        direction_ = -direction_;
    else if (loops)
        part_ = direction_ > 0 ? 0.0f : 1.0f;
    else
        plays_ = false;
    finished();
}

void FlyTween::show(float part) {
    if (part <= 0) start_ = transform().worldPosition();
    if (!target) return;
    const vec3 end = target->transform().worldPosition(), way = end - start_;
    // Widest halfway, where 4 * 0.5 * 0.5 = 1: a way of 100 with an arc of 0.2 bends 20 aside.
    const vec3 aside = vec3(-way.y, way.x, 0) * arc * 4.0f * part * (1 - part);
    transform().setWorldPosition(start_ + way * part + aside);
}

MoveTween& moveTo(Object& object, vec3 position, float seconds) {
    return tweenTo<tweened::Position>(object, position, seconds);
}
TurnTween& turnTo(Object& object, vec3 degrees, float seconds) {
    TurnTween& tween = tweenTo<tweened::Angles>(object, degrees, seconds);
    const vec3 wholeTurns = glm::trunc(degrees / 360.0f) * 360.0f, way = degrees - wholeTurns - tween.from;
    // Only the start is shifted: 350 to 10 becomes -10 to 10, and 350 to 370 becomes -10 to 370, a
    // whole turn more.
    tween.from = degrees - wholeTurns - (way - glm::ceil(way / 360.0f - 0.5f) * 360.0f);
    return tween;
}
ScaleTween& scaleTo(Object& object, vec3 size, float seconds) { return tweenTo<tweened::Scale>(object, size, seconds); }
AlphaTween& fadeTo(Object& object, float opacity, float seconds) {
    return tweenTo<tweened::Alpha>(object, opacity, seconds);
}

FlyTween& flyTo(Object& object, Object& target, float seconds) {
    FlyTween& tween = beginTween<FlyTween>(object, seconds);
    tween.target = target;
    // Shows part 0, which records where this flight starts; a reused tween still holds its last
    // start.
    tween.restart();
    return tween;
}
