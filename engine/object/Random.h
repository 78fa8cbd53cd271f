#pragma once
#include <cstddef>
#include <cstdint>

/// The game's only source of random numbers: equal seeds and inputs give equal matches, on every platform.
class Random {
public:
    explicit Random(std::uint64_t seed) { reseed(seed); }
    /// Neighbouring seeds start far apart in the same long sequence.
    void reseed(std::uint64_t seed) { state_ = seed * 0xD1342543DE82EF95ull + 0x1234567; }

    /// A whole number from low up to, but not including, high; low when the range is empty.
    int whole(int low, int high) {
        if (high <= low) return low;
        const auto span = static_cast<std::uint64_t>(static_cast<std::int64_t>(high) - low);
        return static_cast<int>(low + static_cast<std::int64_t>(((next() >> 32) * span) >> 32));
    }
    /// From low to high.
    float real(float low = 0, float high = 1) {
        return low + (high - low) * static_cast<float>(next() >> 40) * 0x1p-24f;
    }
    bool chance(float part) { return real() < part; }
    /// One element of a list, which must not be empty.
    auto& any(auto& list) { return list[static_cast<std::size_t>(whole(0, static_cast<int>(list.size())))]; }

    std::uint64_t next() {
        std::uint64_t mixed = state_ += 0x9E3779B97F4A7C15ull;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9ull;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBull;
        return mixed ^ (mixed >> 31);
    }

private:
    std::uint64_t state_ = 0;
};
