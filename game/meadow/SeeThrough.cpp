/*
 * Eases the object's alpha toward faint while the hero stands close behind it, and back to opaque
 * otherwise.
 */
#include "game/meadow/SeeThrough.h"

#include "engine/object/World.h"
#include "game/meadow/MeadowThumbs.h"

static const Registered<SeeThrough> registered{"SeeThrough"};

void SeeThrough::onBegin() {
    if (const MeadowThumbs* player = game().world().find<MeadowThumbs>()) hero_ = player->object();
}

void SeeThrough::onFrame() {
    if (!hero_) return;
    constexpr float width = 0.9f, faint = 0.45f, speed = 0.15f;
    const vec3 away = hero_->transform().worldPosition() - transform().worldPosition();
    const bool covers = std::abs(away.x) < width && away.z > 0 && away.z < height_;
    const float wanted = covers ? faint : 1, now = transform().alpha();
    // Each frame closes 15% of the gap, so 1 fading toward 0.45 first gives 0.9175.
    if (std::abs(wanted - now) > 0.01f) transform().setAlpha(glm::mix(now, wanted, speed));
}
