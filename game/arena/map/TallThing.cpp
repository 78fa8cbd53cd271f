#include "game/arena/map/TallThing.h"

#include "engine/motion/Tween.h"

static const Registered<TallThing> registered{"TallThing"};

void TallThing::makeWayFor(vec3 hero) {
    constexpr float faint = 0.4f, seconds = 0.2f;
    const vec3 behind = hero - transform().worldPosition();
    const float scale = transform().scale().x;
    const bool hides = std::abs(behind.x) * 2 < width_ * scale && behind.z > 0 && behind.z < height_ * scale;
    if (hides != faded_) fadeTo(object(), hides ? faint : 1, seconds);
    faded_ = hides;
}
