/*
 * Runs one gem through an endless cycle: grow places it, the touch of a walker starts beEaten, and
 * that routine hides it, waits and calls grow again. The object is reused, not replaced.
 */
#include "game/meadow/Gem.h"

#include "engine/motion/Tween.h"
#include "engine/space/Collider.h"
#include "game/meadow/Meadow.h"
#include "game/meadow/Walker.h"

static const Registered<Gem> registered{"Gem"};

void Gem::onCreate() { grow(); }

void Gem::onEnter(Collider& other) {
    if (!eaten_ && other.object().get<Walker>()) run(beEaten(other.object()));
}

Routine Gem::beEaten(Ref<Object> eater) {
    // Set before the first wait, so that a second walker touching the gem in flight cannot start
    // another routine.
    eaten_ = true;
    FlyTween& jump = flyTo(object(), *eater, 0.14f);
    co_await tweenEnd(jump);
    // The eater is tested again because it may have gone during the flight.
    if (eater) eater->get<Walker>()->eat();
    object().hide();
    co_await seconds(pause_);
    object().show();
    grow();
}

void Gem::grow() {
    eaten_ = false;
    if (const Meadow* meadow = object().getInParents<Meadow>()) transform().setWorldPosition(meadow->freePlace());
    transform().setScale(0.01f);
    scaleTo(object(), vec3(1), 0.25f).ease = Ease::back;
}
