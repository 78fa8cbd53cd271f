/*
 * Moves an arrow in fixed steps from the throw until it meets a wall, meets another walker or
 * exceeds its range. Steps and contacts count only while flies_ is set, so an arrow that is stuck
 * or fading can no longer hurt anybody.
 */
#include "game/meadow/Arrow.h"

#include "engine/device/AudioSource.h"
#include "engine/motion/Clips.h"
#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/space/Collider.h"
#include "game/meadow/Walker.h"

static const Registered<Arrow> registered{"Arrow"};

void Arrow::fly(Walker& thrower, vec3 way) {
    constexpr float hand = 0.6f;
    thrower_ = thrower;
    // This has to be of length 1: flown_ adds speed times time whatever the length, so a longer
    // vector would stretch both speed and range.
    way_ = way;
    flies_ = true;
    transform().setPosition(thrower.transform().worldPosition() + way * hand);
    transform().setAngles({0, headingOf(way), 0});
}

void Arrow::onFixedStep() {
    if (!flies_) return;
    const float step = speed_ * Game::stepTime;
    transform().setPosition(transform().position() + way_ * step);
    flown_ += step;
    if (flown_ > range_) drop();
}

void Arrow::onEnter(Collider& other) {
    if (!flies_) return;
    if (other.tag() == "Wall") return stick();
    Walker* hero = other.object().get<Walker>();
    // The arrow starts only 0.6 in front of its thrower, so contact with the thrower must not
    // count as a hit.
    if (!hero || hero == thrower_) return;
    hero->hit(way_);
    object().destroy();
}

void Arrow::stick() {
    flies_ = false;
    object().get<Clips>()->play("quiver");
    playAt("Sound/arrowwall", transform().worldPosition(), 0.5f);
    // The fade starts after 1.6 and takes 0.4, so it is complete just when the object is destroyed
    // at 2.
    fadeTo(object(), 0, 0.4f).delay = 1.6f;
    after(2, [this] { object().destroy(); });
}

void Arrow::drop() {
    flies_ = false;
    fadeTo(object(), 0, 0.12f).finished.set(*this, [this] { object().destroy(); });
}
