#include "game/platform/consent/QvnGDPRUtils.h"

#include "engine/object/World.h"
#include "game/core/Singleton.h"

static const Registered<QvnGDPRUtils> registered{"QvnGDPRUtils"};

namespace {
struct Slot : Shared<Slot> {
    Ref<QvnGDPRUtils> instance;
};
}  // namespace

QvnGDPRUtils* QvnGDPRUtils::Instance() { return Slot::shared().instance.get(); }

void QvnGDPRUtils::Initialize() {
    if (Instance()) return;
    World& world = Game::current().world();
    Object* known = world.find(gameObjectName);
    (known ? *known : world.addObject(gameObjectName)).add<QvnGDPRUtils>();
}

void QvnGDPRUtils::onCreate() {
    if (Instance()) return;
    Slot::shared().instance = this;
    object().surviveLoads();
}
