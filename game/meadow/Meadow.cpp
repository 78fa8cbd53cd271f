/*
 * Populates the meadow when it begins, with a number of gems and one stroller for each picture.
 * Strollers are given a free place here, while gems ask for theirs through freePlace whenever they
 * grow.
 */
#include "game/meadow/Meadow.h"

#include "engine/object/Template.h"
#include "engine/space/Space.h"
#include "game/core/GameValues.h"
#include "game/meadow/Walker.h"

static const Registered<Meadow> registered{"Meadow"};

void Meadow::onBegin() {
    Templates& templates = game().part<Templates>();
    for (int i = 0; i < gems_; ++i) templates.copy("prefab/meadow/Gem", &object());
    for (const std::string& picture : strollers_) {
        Object* hero = templates.copy("prefab/meadow/Stroller", &object());
        hero->transform().setPosition(freePlace());
        hero->at<Sprite>("figure/rig/head").setPicture(picture);
        hero->get<Walker>()->setName(GameValues::Instance()->getRandomName());
    }
}

vec3 Meadow::freePlace() const {
    constexpr float room = 0.8f;
    constexpr int tries = 20;
    vec3 place{0};
    for (int i = 0; i < tries; ++i) {
        // Stays 1 unit away from the edge: a side of 30 gives -14 to 14 on both axes.
        const float half = side_ / 2 - 1;
        place = {game().random().real(-half, half), 0, game().random().real(-half, half)};
        if (!game().part<Space>().isBlocked(place, room)) break;
    }
    // If all 20 tries are blocked, the last one is returned, so a crowded meadow cannot hold up
    // the game.
    return place;
}
