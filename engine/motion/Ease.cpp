/*
 * Turns a share of the time into a share of the way, by one formula for each kind, after clamping
 * the time to 0 to 1.
 */
#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

#include "engine/base/Parse.h"

static float bounced(float time) {
    // Four parabolas of equal steepness that meet at 1: at time 1 / 2.75 the first gives 7.5625 /
    // 7.5625, the second 0.25 + 0.75.
    constexpr float arc = 2.75f, height = arc * arc;
    if (time < 1 / arc) return height * time * time;
    if (time < 2 / arc) return height * (time - 1.5f / arc) * (time - 1.5f / arc) + 0.75f;
    if (time < 2.5f / arc) return height * (time - 2.25f / arc) * (time - 2.25f / arc) + 0.9375f;
    return height * (time - 2.625f / arc) * (time - 2.625f / arc) + 0.984375f;
}

float eased(Ease ease, float time) {
    const float t = std::clamp(time, 0.0f, 1.0f), left = 1 - t;
    constexpr float overshoot = 1.7f;
    switch (ease) {
        case Ease::linear: return t;
        case Ease::in: return t * t;
        case Ease::out: return 1 - left * left;
        case Ease::inOut: return t * t * (3 - 2 * t);
        // Passes 1 once `left` is below 1.7 / 2.7: time 0.5 gives 1.0875.
        case Ease::back: return 1 - left * left * ((overshoot + 1) * left - overshoot);
        case Ease::bounce: return bounced(t);
        case Ease::elastic: return t >= 1 ? 1 : 1 - std::exp2(-9 * t) * std::cos(t * 3.5f * std::numbers::pi_v<float>);
    }
    return t;
}

bool parse(std::string_view text, Ease& out) {
    return parseWord(text, out, {"linear", "in", "out", "inOut", "back", "bounce", "elastic"});
}
