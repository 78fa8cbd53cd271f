/*
 * Keeps one component on an object that survives loads: Initialize adds it, and onCreate records
 * it in the slot that Instance reads.
 */
#include "game/platform/consent/QvnGDPRUtils.h"

#include "engine/object/World.h"

static const Registered<QvnGDPRUtils> registered{"QvnGDPRUtils"};

QvnGDPRUtils* QvnGDPRUtils::Instance() { return Game::current().part<Ref<QvnGDPRUtils>>().get(); }

void QvnGDPRUtils::Initialize() {
    if (Instance()) return;
    World& world = Game::current().world();
    Object* known = world.find(gameObjectName);
    (known ? *known : world.addObject(gameObjectName)).add<QvnGDPRUtils>();
}

void QvnGDPRUtils::onCreate() {
    // A second component leaves the slot alone, so the first one stays the instance.
    if (Instance()) return;
    game().part<Ref<QvnGDPRUtils>>() = this;
    object().surviveLoads();
}
