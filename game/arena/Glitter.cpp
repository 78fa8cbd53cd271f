/*
 * Tries random pieces until one lies near the player's hero, then plays the next spark of a ring
 * there.
 */
#include "game/arena/Glitter.h"

#include "engine/draw/world/Particles.h"
#include "game/core/GameValues.h"

static const Registered<Glitter> registered{"Glitter"};

void Glitter::shine() {
    const auto pieces = object().children();
    const Ref<Object>& hero = GameValues::Instance()->player;
    if (pieces.empty() || !hero || !sparks_) return;
    const vec3 middle = hero->transform().worldPosition();
    constexpr int tries = 8;
    constexpr vec3 seen{9, 0, 6};
    // After eight misses nothing lights up until the next call.
    for (int i = 0; i < tries; ++i) {
        const Object& piece = *chance_.any(pieces);
        const vec3 at = piece.transform().worldPosition(), way = glm::abs(at - middle);
        // Seen from the hero, a piece at x 8, z -5 passes; one at x 10 does not.
        if (way.x > seen.x || way.z > seen.z) continue;
        Object& spark = *sparks_->children()[next_++ % sparks_->children().size()];
        spark.transform().setPosition(at);
        return spark.get<Particles>()->play();
    }
}
