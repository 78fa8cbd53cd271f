#pragma once
#include <atomic>
#include <cstdint>

/// How the gas of a battle royale closes in. Times are in milliseconds of the server's clock.
struct Gas {
    std::int64_t BattleRoyaleStartTime = 0;
    std::int64_t BattleRoyaleStartLocalTime = 0;  ///< in seconds, by the own clock
    std::int64_t circleStartTime = 0, circleEndTime = 0;
    float circleRadius = 0, circleRadiusNext = 0, circleScaleTime = 0;
};

/// Battle royale: its gas, who is left, and when one may enter again. A new match clears all but the last.
struct Royale : Gas {
    static Royale& now();

    void setBattleRoyaleStartTime(std::int64_t time);
    std::atomic<int> EscapeAlivePlayer = 0, EscapeRank = 0;  ///< the network worker writes them
    float BattleRoyaleCDTime = 0;                            ///< seconds until it may be entered again
};
