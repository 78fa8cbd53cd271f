#pragma once
#include <vector>

#include "tools/sounds/Score.h"

/// Plays a score and brings it to a loudness: `level` is that of its loudest moment, or, where it loops, of the whole,
/// in decibels below the loudest that can be. Nothing clips.
std::vector<float> render(const Score& score, const Instruments& instruments, bool loops, double level);
