/*
 * Remembers scale and alpha once at creation, then restarts both tweens towards them at every
 * enabling.
 */
#include "engine/widget/SpringIn.h"

#include "engine/motion/Tween.h"

static const Registered<SpringIn> registered{"springIn"};

void SpringIn::onCreate() {
    // Not read in onEnable(), where an interrupted tween could have left values from halfway.
    whole_ = transform().scale();
    alpha_ = transform().alpha();
}

void SpringIn::onEnable() {
    ScaleTween& grow = scaleTo(object(), whole_, duration_);
    grow.from = whole_ * from_;
    grow.ease = Ease::back;
    grow.delay = delay_;
    grow.restart();
    constexpr float appearing = 0.07f;  // short, since half-transparent things look like a fault
    AlphaTween& appear = fadeTo(object(), alpha_, appearing);
    appear.from = 0;
    appear.ease = Ease::out;
    appear.delay = delay_;
    appear.restart();
}
