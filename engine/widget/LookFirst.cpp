/*
 * Notes when its object was enabled, and lets a tap be checked against that moment on the tapped
 * object and all its parents.
 */
#include "engine/widget/LookFirst.h"

#include "engine/object/Game.h"

static const Registered<LookFirst> registered{"lookFirst"};

void LookFirst::onEnable() { since_ = game().time(); }

bool LookFirst::isDue(const Object& tapped) {
    for (const Object* at = &tapped; at; at = at->parent())
        if (const LookFirst* look = at->get<LookFirst>(); look && look->game().time() < look->since_ + pause)
            return true;
    return false;
}
