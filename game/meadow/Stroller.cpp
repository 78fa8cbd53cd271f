/*
 * Steers the Walker on the same object in an endless routine that alternates a run in a random
 * direction with a rest.
 */
#include "game/meadow/Stroller.h"

#include "game/hero/PlayerEvent.h"
#include "game/meadow/Walker.h"

static const Registered<Stroller> registered{"Stroller"};

void Stroller::onBegin() {
    object().get<PlayerEvent>()->playerType = eAI;
    run(stroll());
}

Routine Stroller::stroll() {
    Walker& hero = *object().get<Walker>();
    Random& chance = game().random();
    while (true) {
        const float heading = chance.real(0, 6.283f);
        const vec2 way{std::cos(heading), std::sin(heading)};
        hero.run(way * 0.6f);
        co_await seconds(chance.real(0.8f, 2));
        hero.run(vec2(0));
        // The aim holds for the whole rest, so a long one can bring several arrows.
        if (chance.chance(0.4f)) hero.aim(way);
        co_await seconds(chance.real(0.4f, 1.2f));
        hero.aim(vec2(0));
    }
}
