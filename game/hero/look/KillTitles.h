#pragma once
#include <string>

class PlayerEvent;

// How many others a hero has beaten, and the rank that it has for that. Only a developers' switch turns the counting
// on; without it every count stays 0 and no rank is shown.

/// The text of a rank, with the count.
std::string getTitleOfIndex(int count);
/// Adds one to the winner's count, or three if the other had beaten as many.
void runKillRoleLogic(PlayerEvent& winner, const PlayerEvent& beaten);
/// Shows its rank on its bar.
void RefreshKillCount(const PlayerEvent& hero);
