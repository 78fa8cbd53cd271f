#pragma once
#include <vector>

#include "game/core/Singleton.h"

/// A phase of the gas in battle royale. Times are in seconds since the match began.
struct ToxicSmogInfo {
    int type = 0;  ///< 0: the circle waits; otherwise it shrinks
    int sTime = 0, wTime = 0;
    float radius = 0;  ///< radius of the safe area in this phase
};

/// The schedule of the poison circle in battle royale.
class EscapeConfig : public Shared<EscapeConfig> {
public:
    /// The times, in seconds, at which the circle alternately begins to wait and to shrink. After the last one it is
    /// gone.
    static constexpr std::array escapeTime{0, 45, 60, 100, 110, 150, 160, 200, 210, 250, 255, 300, 310};
    /// The radius for each time that the circle waits.
    static constexpr std::array somkeRadius{90, 50, 35, 25, 15, 8, 0};
    static constexpr float smokeStartRadius = 90, smokeEndRadius = 0;

    /// The phases of the current room, as sent by the server.
    std::vector<ToxicSmogInfo> toxicSmogInfos;
};
