#pragma once
#include <string>

#include "game/hero/PlayerEvent.h"

/// What a hero is to be.
struct HeroPlan {
    EPlayerType playerType = eAI;
    int skinId = 1;
    std::string name;
    vec3 place{0, PlayerEvent::playerY, 0};
    Object* parent = nullptr;  ///< none: where heroes of its kind belong
    bool isRevived = false;    ///< it comes back in the same match
    TemplateName body;         ///< of a monster; none: a hero's, which its skin tells
};

/// Every hero is built here, from "player/player0" and the body of its skin: its rooms are set up in one fixed order,
/// so that each finds ready what it asks of those before it. Who drives it is added by whoever asked, but for the
/// player's own hero, which gets the player's `Thumbs`.
PlayerEvent& makeHero(const HeroPlan& plan);
