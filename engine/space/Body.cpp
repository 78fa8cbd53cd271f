#include "engine/space/Body.h"

#include "engine/space/Collider.h"
#include "engine/space/Space.h"

static const Registered<Body> registered{"body"};

void Body::onEnable() {
    game().part<Space>().add(*this);
    renewColliders();
}

void Body::onDisable() {
    game().part<Space>().remove(*this);
    renewColliders();
}

void Body::renewColliders() {
    for (Collider* collider : object().allInChildren<Collider>()) collider->renew();
}
