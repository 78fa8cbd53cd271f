#pragma once
#include <vector>

#include "game/net/ScoreData.h"

class Object;

/// The own side on a result: whom each one played, how many it has beaten, and who did most of it. `places` holds one
/// of `prefab/team/Beaten` for each; those that are left over hide.
void showSide(const Object& places, const std::vector<ScoreData>& side);
