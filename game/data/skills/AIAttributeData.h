#pragma once
#include <array>

/// How strong a bot is.
enum EAIType { Common, Middle, Heigh };

/// How the bots play that meet a player of some level. Arrays hold a value for each `EAIType`.
struct AIAttributeData {
    int playerLevel = 0;
    std::array<int, 3> AIMinLevel{}, AIMaxLevel{};
    std::array<float, 3> shootTime{};    ///< seconds between two shots
    std::array<float, 3> randomAngle{};  ///< by how many degrees they miss
    float findDistance = 0;              ///< how far they see
    float findTime = 0;                  ///< seconds between two looks around
};
