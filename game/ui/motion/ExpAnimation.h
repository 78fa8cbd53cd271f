#pragma once
#include "engine/widget/controls/Slider.h"

/// Fills its bar so many times, and stops the last time on the way: levels that were gained at once.
class ExpAnimation : public Component {
public:
    static auto fields() { return Fields{field("label", &ExpAnimation::label)}; }

    Ref<Slider> mUIslider;
    Ref<Object> label;  ///< hidden while the bar runs

    /// `overflow`: where it stops, from 0 to 1.
    void Play(int nums, float overflow);
    void OverPlay();

private:
    void step();

    int playNums_ = 0;
    float overflow_ = 0;
};
