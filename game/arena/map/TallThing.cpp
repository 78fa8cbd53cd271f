/*
 * Fades a tall thing while a visible mark is inside the rectangle behind its foot, and back when
 * none is.
 */
#include "game/arena/map/TallThing.h"

#include "engine/motion/Tween.h"
#include "engine/object/World.h"

static const Registered<InSight> registeredSight{"InSight"};
static const Registered<TallThing> registered{"TallThing"};

void TallThing::onLateFrame() {
    constexpr float faint = 0.4f, seconds = 0.2f;
    constexpr std::uint64_t pause = 4;  // steps between checks; a small delay in fading is not noticeable
    if (game().steps() % pause != 0) return;
    const vec3 foot = transform().worldPosition();
    // Width 1.8 and height 2 at scale 1.5 reach 1.35 to each side and 3 back.
    const vec2 hidden = vec2(width_ / 2, height_) * transform().scale().x;
    bool isInTheWay = false;
    game().world().eachRunning<InSight>([&](const InSight& one) {
        const vec3 behind = one.transform().worldPosition() - foot;
        const bool isHidden = std::abs(behind.x) < hidden.x && behind.z > 0 && behind.z < hidden.y;
        isInTheWay = isInTheWay || (isHidden && one.transform().worldAlpha() > 0);
    });
    // Only a change starts a fade; otherwise each check would start it again.
    if (isInTheWay != faded_) fadeTo(object(), isInTheWay ? faint : 1, seconds);
    faded_ = isInTheWay;
}
