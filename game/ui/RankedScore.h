#pragma once
#include "engine/object/Routine.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Slider.h"

/// Where a ranked score stands: the emblem and the name of its tier, how far it is to the next step, and the score
/// itself. `prefab/ranked/Score` is one; whoever lays out another keeps the names of its parts.
class RankedScore final : public Component {
public:
    static Fields fields();

    /// A score below 1 is none, and changes nothing.
    void show(int score);
    /// From there to another one: the bar fills or drains, and each step on the way is seen.
    Routine goTo(int score);
    /// The emblem drops in, and its stars land one after the other.
    Routine enter();

private:
    void showStars(int section, int sections);
    Routine land(Sprite& sign);

    Ref<Sprite> segmentIcon_;
    Ref<Label> segment_, score_;
    Ref<Slider> progressBar_;
    int shown_ = 0;
    Ref<Object> stars_;  // a golden one for each section that was reached; or none at all
};
