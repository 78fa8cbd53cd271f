/*
 * Keeps exactly one of the two children active, choosing again in each frame.
 */
#include "game/match/Hint.h"

#include "engine/widget/Touches.h"

static const Registered<Hint> registered{"Hint"};

void Hint::onFrame() {
    const bool isByMouse = game().part<Touches>().isByMouse();
    object().at("thumb").setActive(!isByMouse);
    object().at("mouse").setActive(isByMouse);
}
