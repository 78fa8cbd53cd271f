#pragma once
#include "engine/object/Component.h"

/// Its object takes no taps in the first moments after it has appeared, nor does anything below it. A thumb that was
/// busy with something else would otherwise press whatever appears under it: a price, or the way into a new match.
class LookFirst final : public Component {
public:
    static constexpr double pause = 0.7;  ///< in seconds

    void onEnable() override;
    /// Whether the player should still have a look before tapping this.
    static bool isDue(const Object& tapped);

private:
    double since_ = 0;
};
