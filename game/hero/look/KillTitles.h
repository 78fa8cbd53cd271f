#pragma once
#include <string>

class PlayerEvent;

// How many others a hero has beaten, and the rank that it earned by that. Developers switch the counting on; as shipped
// every count stays 0 and no rank is seen.

/// A rank with its count.
std::string getTitleOfIndex(int count);
/// One more for the winner, or three when the other had beaten as many.
void runKillRoleLogic(PlayerEvent& winner, const PlayerEvent& beaten);
/// Shows its rank on its bar.
void RefreshKillCount(const PlayerEvent& hero);
