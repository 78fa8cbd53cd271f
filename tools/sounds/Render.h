#pragma once
#include <filesystem>

#include "tools/sounds/Score.h"

/// Plays a score and brings it to a loudness: `level` is that of its loudest moment, or, where it loops, of the whole,
/// in decibels below the loudest that can be. Nothing clips.
std::vector<float> render(const Score& score, const Instruments& instruments, bool loops, double level);

/// As a WAV file with one channel of 16 bits. False, and told, when it cannot be written.
bool writeWav(const std::filesystem::path& file, const std::vector<float>& sound);
