#pragma once
#include "engine/object/Routine.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Slider.h"

/// Shows a ranked score: the emblem and name of its tier, the progress to the next step, and the number itself.
/// `prefab/ranked/Score` is one; other layouts must use the same names for their parts.
class RankedScore final : public Component {
public:
    static Fields fields();

    /// Ignores a score below 1, which means that there is none.
    void show(int score);
    /// Moves from the shown score to another one: the bar fills or drains, and passes through the next step if
    /// necessary.
    Routine goTo(int score);
    /// The emblem falls into place, then its stars one after the other.
    Routine enter();

private:
    void showTier(int score);
    void showStars(int section, int sections);
    Routine land(Sprite& sign);

    Ref<Sprite> segmentIcon_;
    Ref<Label> segment_, score_;
    Ref<Slider> progressBar_;
    int shown_ = 0;
    Ref<Object> stars_;  // a golden star for each section reached; may be missing
};
