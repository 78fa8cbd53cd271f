#include "tools/sounds/Render.h"

#include <array>
#include <cmath>
#include <numbers>
#include <utility>

namespace {

/// A small room: its echoes get ever denser and duller.
class Room {
public:
    float hear(float sound) {
        double sum = 0;
        for (Echo& echo : echoes_) {
            const double back = echo.line[echo.at];
            echo.dull += (back - echo.dull) * 0.55;
            echo.line[echo.at] = sound + echo.dull * 0.8;
            echo.at = (echo.at + 1) % echo.line.size();
            sum += back;
        }
        for (Echo& spread : spreads_) {
            const double back = spread.line[spread.at];
            const double in = sum + back * 0.5;
            spread.line[spread.at] = in;
            spread.at = (spread.at + 1) % spread.line.size();
            sum = back - in * 0.5;
        }
        return static_cast<float>(sum * 0.12);
    }

private:
    struct Echo {
        explicit Echo(std::size_t length) : line(length) {}
        std::vector<double> line;
        std::size_t at = 0;
        double dull = 0;
    };
    std::array<Echo, 6> echoes_{Echo(1237), Echo(1381), Echo(1499), Echo(1607), Echo(1733), Echo(1867)};
    std::array<Echo, 3> spreads_{Echo(557), Echo(389), Echo(229)};
};

/// The loudness of the whole sound, or of its loudest twentieth of a second, as heard from a phone: with little below
/// 250 Hz.
double loudness(const std::vector<float>& sound, bool whole) {
    const double pace = 1 - std::exp(-2 * std::numbers::pi * 250 / sampleRate);
    const std::size_t window = whole ? sound.size() : sampleRate / 20;
    double low = 0, power = 0, loudest = 0;
    for (std::size_t i = 0; i < sound.size(); ++i) {
        low += (sound[i] - low) * pace;
        power += (sound[i] - low) * (sound[i] - low);
        if ((i + 1) % window == 0) loudest = std::max(loudest, std::exchange(power, 0) / static_cast<double>(window));
    }
    return 10 * std::log10(loudest + 1e-12);
}

/// Leaves values up to two thirds as they are and compresses higher ones: peaks are rounded, not cut.
float rounded(double value) {
    constexpr double straight = 0.67, most = 0.88;
    const double beyond = std::abs(value) - straight;
    if (beyond <= 0) return static_cast<float>(value);
    return static_cast<float>(
        std::copysign(straight + (most - straight) * std::tanh(beyond / (most - straight)), value));
}

}  // namespace

std::vector<float> render(const Score& score, const Instruments& instruments, bool loops, double level) {
    constexpr double longest = 6;  // seconds that a sound may take to fade after its end
    Mix mix;
    mix.loops = loops;
    mix.dry.resize(static_cast<std::size_t>((loops ? score.length : score.length + longest) * sampleRate));
    mix.room.resize(mix.dry.size());
    std::minstd_rand chance(1);
    for (const auto& [name, note] : score.parts) {
        // Nobody plays as evenly as a clock.
        Note played = note;
        if (loops) {
            played.at += std::uniform_real_distribution(0.0, 0.006)(chance);
            played.volume *= std::uniform_real_distribution(0.88, 1.0)(chance);
        }
        instruments.find(name)->second.play(played, mix, chance);
    }

    // Music that loops goes through the room twice, so that its beginning has the echo of its end.
    Room room;
    std::vector<float> sound(mix.dry.size());
    for (int round = 0; round < (loops ? 2 : 1); ++round)
        for (std::size_t i = 0; i < sound.size(); ++i) sound[i] = mix.dry[i] + room.hear(mix.room[i]);

    const double factor = std::pow(10, (level - loudness(sound, loops)) / 20);
    for (float& sample : sound) sample = rounded(sample * factor);
    if (loops) return sound;
    while (!sound.empty() && std::abs(sound.back()) < 0.001f) sound.pop_back();
    const std::size_t fade = std::min<std::size_t>(sound.size(), sampleRate / 100);
    for (std::size_t i = 0; i < fade; ++i)
        sound[sound.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(fade);
    return sound;
}
