/*
 * Steers a hero to food. Each frame runs on in the direction `way_`, which `look` renews every 0.4
 * seconds of the game.
 */
#include "tests/tournament/Newcomer.h"

#include "engine/object/World.h"
#include "game/arena/FoodsController.h"
#include "game/hero/HPController.h"
#include "game/hero/legs/Legs.h"

static const Registered<Newcomer> registered{"Newcomer"};

void Newcomer::onFrame() {
    if (hero_->getIsDead()) return;
    if (game().time() >= nextLook_) look();
    hero_->legs().run(way_);
}

void Newcomer::look() {
    constexpr double pause = 0.4;
    constexpr float sight = 12, stuck = 0.4f;
    nextLook_ = game().time() + pause;
    const vec3 place = transform().worldPosition();
    // Also stores the new place for the next look. Less than 0.4 covered since the last one counts
    // as stuck, and the random way then holds until the next look.
    if (glm::distance(place, std::exchange(last_, place)) < stuck) {  // stuck at a wall: tries another way
        way_ = {game().random().real(-1, 1), game().random().real(-1, 1)};
        return;
    }
    const HPController& health = hero_->health();
    // Below half of its HP, food that heals counts as well as EXP, whichever is nearer.
    const bool isHurt = health.getHP() < health.getMaxHP() / 2;
    const FoodsController* food =
        game().world().nearest<FoodsController>(place, sight, [isHurt](const FoodsController& piece) {
            return piece.kind() == EEatType::EXP || (isHurt && piece.kind() == EEatType::HP);
        });
    // With nothing in sight it keeps its way.
    if (!food) return;
    const vec3 way = food->transform().worldPosition() - place;
    way_ = {way.x, way.z};
}
