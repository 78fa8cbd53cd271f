#pragma once
#include <vector>

#include "game/hero/PlayerEvent.h"

/// Everything about a hero that learning a skill may change: its numbers, its shots, what it wears and its companions.
/// If two of these differ, the skill learned in between had an effect.
std::vector<float> traitsOf(const PlayerEvent& hero);
