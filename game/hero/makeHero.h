#pragma once
#include <string>

#include "game/hero/PlayerEvent.h"

/// Describes a hero that is to be made.
struct HeroPlan {
    EPlayerType playerType = eAI;
    int skinId = 1;
    std::string name;
    vec3 place{0, PlayerEvent::playerY, 0};
    Object* parent = nullptr;  ///< none: the usual parent for its kind
    bool isRevived = false;    ///< it comes back in the same match
    TemplateName body;         ///< only for monsters; heroes have the body of their skin
};

/// Makes a hero, from "player/player0" and the body of its skin. All heroes are made here, and their components are
/// always set up in the same order, so that each can use the ones before it. The caller adds the component that drives
/// the hero; only the player's own hero gets its `Thumbs` here.
PlayerEvent& makeHero(const HeroPlan& plan);
