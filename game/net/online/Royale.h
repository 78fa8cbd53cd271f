#pragma once
#include <atomic>
#include <cstdint>

/// How the gas of a battle royale closes in. Times are in milliseconds of the server's clock unless noted.
struct Gas {
    std::int64_t BattleRoyaleStartTime = 0;
    std::int64_t circleStartTime = 0, circleEndTime = 0;

    // Kept for others: the game itself uses none of these
    std::int64_t BattleRoyaleStartLocalTime = 0;  ///< in seconds, on the client's clock
    float circleRadius = 0, circleRadiusNext = 0, circleScaleTime = 0;
};

/// Battle royale: its gas and the players left, which a new match resets.
struct Royale : Gas {
    static Royale& now();

    void setBattleRoyaleStartTime(std::int64_t time);
    std::atomic<int> EscapeAlivePlayer = 0, EscapeRank = 0;  ///< written by the network worker

    // Kept for others: the game itself does not read it
    float BattleRoyaleCDTime = 0;  ///< seconds that the server wants to pass until the player enters again
};
