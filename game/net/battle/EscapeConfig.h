#pragma once
#include <vector>

#include "game/core/Singleton.h"

/// A phase of the gas in battle royale. Times are seconds from its beginning.
struct ToxicSmogInfo {
    int type = 0;  ///< 0: the circle waits, else it shrinks
    int sTime = 0, wTime = 0;
    float radius = 0;  ///< of what is safe then
};

/// The schedule of the poison circle in battle royale.
class EscapeConfig : public Shared<EscapeConfig> {
public:
    /// Seconds at which the circle begins to wait, to shrink, to wait and so on; after the last one nothing is left of
    /// it.
    static constexpr std::array escapeTime{0, 45, 60, 100, 110, 150, 160, 200, 210, 250, 255, 300, 310};
    /// Its radius each time it waits.
    static constexpr std::array somkeRadius{90, 50, 35, 25, 15, 8, 0};
    static constexpr float smokeStartRadius = 90, smokeEndRadius = 0;

    /// Those of the room, as its server says.
    std::vector<ToxicSmogInfo> toxicSmogInfos;
};
