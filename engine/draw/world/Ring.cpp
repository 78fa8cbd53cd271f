/*
 * Builds the quads of a coloured band around a circle, whole or dashed, from the radius and the
 * offsets set by the fields. A new radius calls changed(), and draw() works everything out afresh.
 */
#include "engine/draw/world/Ring.h"

#include "engine/draw/Batch.h"
#include "engine/draw/Pages.h"
#include "engine/object/Game.h"

static const Registered<Ring> registered{"ring"};

Fields Ring::fields() {
    return Fields{Drawable::fields(),      field("radius", &Ring::setRadius), field("from", &Ring::from_),
                  field("to", &Ring::to_), field("end", &Ring::end_),         field("piece", &Ring::piece_)};
}

void Ring::setRadius(float radius) {
    if (radius == radius_) return;
    radius_ = radius;
    changed();
}

void Ring::draw(Batch& out) {
    constexpr int enough = 180;  // straight pieces that together look round
    const Plane ground = plane();
    // Clamped at the centre: a radius of 1 with `from` at -3 gives 0, not a negative distance.
    const float inner = std::max(radius_ + from_, 0.0f), outer = std::max(radius_ + to_, 0.0f);
    const float around = glm::two_pi<float>();
    // Each dash brings a gap of its own length. With radius 20 and pieces of 1, 125.7 / 2 gives 62
    // dashes, each stretched to about 1.01 so that they close the circle evenly.
    const int count = piece_ > 0 ? std::max(static_cast<int>(around * radius_ / (2 * piece_)), 3) : enough;
    const float step = around / static_cast<float>(count), length = piece_ > 0 ? step / 2 : step;
    const Colour near = shade(), far = end_.faded(transform().worldAlpha());
    const auto corner = [&](float angle, float from, Colour colour) {
        return Batch::Corner{ground.at(vec2(std::sin(angle), std::cos(angle)) * from), vec2(0.5f), colour};
    };
    const Picture& white = game().part<Pages>().white();
    for (int i = 0; i < count; ++i) {
        const float left = step * static_cast<float>(i), right = left + length;
        out.quad(white, {corner(left, outer, far), corner(right, outer, far), corner(right, inner, near),
                         corner(left, inner, near)});
    }
}
