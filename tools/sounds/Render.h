#pragma once
#include <vector>

#include "tools/sounds/Score.h"

/// Plays a score and brings it to a loudness. `level`, in decibels below the maximum, is that of the loudest moment, or
/// of the whole if the score loops. Nothing clips.
std::vector<float> render(const Score& score, const Instruments& instruments, bool loops, double level);
