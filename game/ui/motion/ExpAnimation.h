#pragma once
#include "engine/widget/controls/Slider.h"

/// Shows several gained levels at once: the bar fills once for each, and then stops at the current experience. Kept for
/// others: no template of the game uses it.
class ExpAnimation : public Component {
public:
    static auto fields() { return Fields{field("label", &ExpAnimation::label)}; }

    Ref<Slider> mUIslider;
    Ref<Object> label;  ///< hidden while the bar runs

    /// Fills the bar `nums` times, and stops at `overflow`, from 0 to 1.
    void Play(int nums, float overflow);
    void OverPlay();

private:
    void step();

    int playNums_ = 0;
    float overflow_ = 0;
};
