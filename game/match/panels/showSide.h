#pragma once
#include <vector>

#include "game/net/ScoreData.h"

class Object;

/// Shows the player's side on a result: everybody's hero and kills, and who did best. `places` holds one
/// `prefab/team/Beaten` for each player; those that are not needed are hidden.
void showSide(const Object& places, const std::vector<ScoreData>& side);
