#pragma once
#include <array>

/// How strong a bot is.
enum EAIType { Common, Middle, Heigh };

/// How bots play against a player of a given level. Arrays hold one value for each `EAIType`.
struct AIAttributeData {
    int playerLevel = 0;
    std::array<int, 3> AIMinLevel{}, AIMaxLevel{};
    std::array<float, 3> shootTime{};    ///< seconds between two shots
    std::array<float, 3> randomAngle{};  ///< how far off they aim, in degrees
    float findDistance = 0;              ///< how far they see
    float findTime = 0;                  ///< seconds between two looks around
};
