/*
 * Registers a body with the space while it is enabled, and tells the space how far it wants to
 * move in each step.
 */
#include "engine/space/Body.h"

#include "engine/space/Collider.h"
#include "engine/space/Space.h"

static const Registered<Body> registered{"body"};

void Body::onEnable() {
    game().part<Space>().add(*this);
    renewColliders();
}

void Body::push(vec3 way, float seconds) {
    pushesLeft_ = std::max(1, static_cast<int>(std::lround(seconds * Game::stepsPerSecond)));
    // The steps shrink evenly: a push of 6 over 3 steps gives 6 * 2 / (3 * 4) = 1, and so moves by
    // 3, 2 and 1.
    push_ = way * 2.0f / static_cast<float>(pushesLeft_ * (pushesLeft_ + 1));
}

vec3 Body::nextWay() {
    vec3 way = velocity_ * Game::stepTime;
    if (pushesLeft_ > 0) way += push_ * static_cast<float>(pushesLeft_--);
    return way;
}

void Body::onDisable() {
    pushesLeft_ = 0;
    game().part<Space>().remove(*this);
    renewColliders();
}

void Body::renewColliders() {
    for (Collider* collider : object().allInChildren<Collider>()) collider->renew();
}
