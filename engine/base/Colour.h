#pragma once
#include <cstdint>

#include "engine/base/Maths.h"

/// A colour with straight alpha, each part from 0 to 1. Written as "rrggbb" or "rrggbbaa" in templates.
struct Colour {
    float r = 1, g = 1, b = 1, a = 1;

    static constexpr Colour hex(std::uint32_t rrggbb, float alpha = 1) {
        return {static_cast<float>(rrggbb >> 16 & 255) / 255, static_cast<float>(rrggbb >> 8 & 255) / 255,
                static_cast<float>(rrggbb & 255) / 255, alpha};
    }
    Colour faded(float by) const { return {r, g, b, a * by}; }
    Colour operator*(Colour other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    bool operator==(const Colour&) const = default;
};

inline Colour mix(Colour from, Colour to, float part) {
    return {glm::mix(from.r, to.r, part), glm::mix(from.g, to.g, part), glm::mix(from.b, to.b, part),
            glm::mix(from.a, to.a, part)};
}
