#include "game/hero/EatController.h"

#include "engine/space/Collider.h"
#include "game/arena/FoodsController.h"
#include "game/hero/PlayerEffect.h"
#include "game/hero/Referee.h"

static const Registered<EatController> registered{"EatController"};

void EatController::check() { hero_ = object().getInParents<PlayerEvent>(); }

void EatController::setScale(float reach) {
    if (BoxCollider* box = object().get<BoxCollider>()) box->setSize(box->size() * reach);
}

void EatController::onEnter(Collider& other) {
    FoodsController* food = other.object().get<FoodsController>();
    if (!hero_ || hero_->getIsDead() || !food) return;
    PlayerEffect& effects = *PlayerEffect::Instance();
    switch (food->kind()) {
        case EEatType::HP:
        case EEatType::HP2:
            effects.EatHP(*hero_);
            break;
        case EEatType::SKILL:
            effects.EatSkill(*hero_);
            break;
        default:
            effects.EatExp(*hero_);
    }
    Referee::now().ate(*hero_, *food);
}
