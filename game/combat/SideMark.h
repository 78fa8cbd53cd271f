#pragma once
#include "game/hero/PlayerEvent.h"

/// Colours a hero's health bar in a room. Where two sides fight, the colour tells friend from foe, and so does a ring
/// on the ground, whose shape differs too.
void markSide(PlayerEvent& hero, std::int64_t entity);
