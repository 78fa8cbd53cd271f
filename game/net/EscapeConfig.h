#pragma once
#include "game/core/Singleton.h"

/// The schedule of the poison circle in battle royale.
class EscapeConfig : public Shared<EscapeConfig> {
public:
    /// Seconds at which the circle begins to wait, to shrink, to wait and so on; after the last one nothing is left of
    /// it.
    static constexpr std::array escapeTime{0, 45, 60, 100, 110, 150, 160, 200, 210, 250, 255, 300, 310};
};
