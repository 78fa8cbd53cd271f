/*
 * Builds the whole file in memory, a header of 44 bytes and then the samples, and writes it in one
 * go.
 */
#include "tools/sounds/Wav.h"

#include <cmath>
#include <fstream>

#include "engine/base/Log.h"

bool writeWav(const std::filesystem::path& file, std::span<const float> sound, int channels) {
    std::string bytes = "RIFF....WAVEfmt ";
    // Lowest byte first, as the format demands.
    const auto number = [&](std::uint32_t value, int size) {
        for (int i = 0; i < size; ++i) bytes += static_cast<char>(value >> (8 * i));
    };
    const auto size = static_cast<std::uint32_t>(sound.size() * 2);
    for (auto [value, length] : {std::pair{16, 4},
                                 {1, 2},
                                 {channels, 2},
                                 {sampleRate, 4},
                                 {sampleRate * channels * 2, 4},
                                 {channels * 2, 2},
                                 {16, 2}})
        number(static_cast<std::uint32_t>(value), length);
    bytes += "data";
    number(size, 4);
    // Expects samples from -1 to 1; beyond that the two bytes kept would wrap to the other sign.
    for (float sample : sound) number(static_cast<std::uint32_t>(std::lround(sample * 32767)), 2);
    // Fills the four dots: the size of all that follows them, 36 bytes of header and the samples.
    for (int i = 0; i < 4; ++i) bytes[4 + i] = static_cast<char>((size + 36) >> (8 * i));
    std::ofstream out(file, std::ios::binary);
    if (out.write(bytes.data(), static_cast<std::streamsize>(bytes.size())).flush()) return true;
    fault(file.string() + ": cannot be written");
    return false;
}
