#include "game/arena/map/TallThing.h"

#include "engine/motion/Tween.h"
#include "engine/object/World.h"

static const Registered<InSight> registeredSight{"InSight"};
static const Registered<TallThing> registered{"TallThing"};

bool TallThing::hides(vec3 hero) const {
    const vec3 behind = hero - transform().worldPosition();
    const float scale = transform().scale().x;
    return std::abs(behind.x) * 2 < width_ * scale && behind.z > 0 && behind.z < height_ * scale;
}

void TallThing::onLateFrame() {
    constexpr float faint = 0.4f, seconds = 0.2f;
    constexpr std::uint64_t pause = 4;  // steps: nobody sees a landmark fade a little later
    if (game().steps() % pause != 0) return;
    bool isInTheWay = false;
    game().world().eachRunning<InSight>([&](const InSight& one) {
        isInTheWay = isInTheWay || (hides(one.transform().worldPosition()) && one.transform().worldAlpha() > 0);
    });
    if (isInTheWay != faded_) fadeTo(object(), isInTheWay ? faint : 1, seconds);
    faded_ = isInTheWay;
}
