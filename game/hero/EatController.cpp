/*
 * Lets a hero eat the food that enters its collider. `eat` refuses if the hero is missing, dead or
 * run by the server, then shows the effect through `taste` and reports to the `Referee`.
 */
#include "game/hero/EatController.h"

#include "engine/space/Collider.h"
#include "game/arena/FoodsController.h"
#include "game/hero/Referee.h"
#include "game/hero/look/PlayerEffect.h"

static const Registered<EatController> registered{"EatController"};

void EatController::check() { hero_ = object().getInParents<PlayerEvent>(); }

void EatController::setScale(float reach) {
    // Works on the present size, so calls add up: 2 and then 1.5 make the box three times as
    // large.
    if (BoxCollider* box = object().get<BoxCollider>()) box->setSize(box->size() * reach);
}

void EatController::onEnter(Collider& other) {
    if (FoodsController* food = other.object().get<FoodsController>()) eat(*food);
}

void EatController::eat(FoodsController& piece) {
    if (!hero_ || hero_->getIsDead()) return;
    if (hero_->eid >= 0) return;  // frames of the server say what the others in a room eat
    taste(piece);
    Referee::now().ate(*hero_, piece);
}

Routine EatController::onEXPFinish(Ref<FoodsController> piece) {
    co_await seconds(0.2f);
    // The piece may have vanished during the pause.
    if (piece) eat(*piece);
}

void EatController::taste(const FoodsController& piece) const {
    PlayerEffect& effects = *PlayerEffect::Instance();
    switch (piece.kind()) {
        case EEatType::HP:
        case EEatType::HP2: effects.EatHP(*hero_); break;
        case EEatType::SKILL: effects.EatSkill(*hero_); break;
        default: effects.EatExp(*hero_);
    }
}
