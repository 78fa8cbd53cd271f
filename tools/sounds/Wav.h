#pragma once
#include <filesystem>
#include <span>

constexpr int sampleRate = 44100;

/// As a WAV file of 16 bits; with two channels, left and right take turns. False, and told, when it cannot be written.
bool writeWav(const std::filesystem::path& file, std::span<const float> sound, int channels = 1);
