#pragma once
#include <cstdint>
#include <vector>

#include "game/net/ScoreData.h"

class Object;

/// Shows the player's side on a result: everybody's hero and kills, who did best, and which one is the player.
/// `places` holds one `prefab/team/Beaten` for each hero; those that are not needed are hidden.
void showSide(const Object& places, const std::vector<ScoreData>& side, std::int64_t own);
