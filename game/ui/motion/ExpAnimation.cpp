/*
 * Runs a slider through several fills with a repeating step, which cancels itself when no fill is
 * left and lets OverPlay set the exact end.
 */
#include "game/ui/motion/ExpAnimation.h"

static const Registered<ExpAnimation> registered{"ExpAnimation"};

void ExpAnimation::Play(int nums, float overflow) {
    if (label) label->hide();
    playNums_ = nums;
    overflow_ = overflow;
    mUIslider = object().get<Slider>();
    cancel(&ExpAnimation::step);
    every(0, 0.05f, &ExpAnimation::step);
}

void ExpAnimation::step() {
    if (playNums_ <= 0) {
        cancel(&ExpAnimation::step);
        return OverPlay();
    }
    constexpr float pace = 0.07f;
    // Only the last fill aims at overflow_. Play(3, 0.4) runs to 1 twice, then in steps of 0.07 to
    // about 0.42, which OverPlay corrects to 0.4.
    const float value = mUIslider->value(), goal = playNums_ == 1 ? overflow_ : 1;
    if (value < goal) return mUIslider->setValue(value + pace);
    if (playNums_ > 1) mUIslider->setValue(0);
    --playNums_;
}

void ExpAnimation::OverPlay() {
    if (label) label->show();
    mUIslider->setValue(overflow_);
}
