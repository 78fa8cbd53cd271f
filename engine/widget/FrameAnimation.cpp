/*
 * Counts the time of each game step and moves on to the next picture once the pause is over,
 * either wrapping round or stopping at the last one, which then stays on the sprite.
 */
#include "engine/widget/FrameAnimation.h"

#include "engine/object/Game.h"
#include "engine/widget/Sprite.h"

static const Registered<FrameAnimation> registered{"frames"};

void FrameAnimation::play() {
    at_ = 0;
    passed_ = 0;
    plays_ = true;
    show();
}

void FrameAnimation::show() {
    if (Sprite* sprite = object().get<Sprite>(); sprite && at_ < pictures_.size()) sprite->setPicture(pictures_[at_]);
}

void FrameAnimation::onFrame() {
    if (!plays_ || pictures_.empty()) return;
    passed_ += Game::stepTime;
    if (passed_ < pause_) return;
    // Keeps the remainder, so that rounding to whole steps doesn't slow the animation down over
    // time.
    passed_ -= pause_;
    if (at_ + 1 >= pictures_.size() && !loops_) {
        plays_ = false;
        return;
    }
    at_ = (at_ + 1) % pictures_.size();
    show();
}
