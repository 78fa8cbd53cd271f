#pragma once
#include <filesystem>
#include <span>

constexpr int sampleRate = 44100;

/// Writes a WAV file with 16 bits. With two channels, left and right take turns in `sound`. False if the file cannot be
/// written, which is reported.
bool writeWav(const std::filesystem::path& file, std::span<const float> sound, int channels = 1);
