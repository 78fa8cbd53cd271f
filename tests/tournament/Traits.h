#pragma once
#include <vector>

#include "game/hero/PlayerEvent.h"

/// Everything about a hero that learning a skill may change: its numbers, its shots, what it wears and who goes with
/// it. Two of these differ when the skill between them did something.
std::vector<float> traitsOf(const PlayerEvent& hero);
