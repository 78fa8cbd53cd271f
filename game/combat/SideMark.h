#pragma once
#include "game/hero/PlayerEvent.h"

/// Gives a hero of a room the colour of its health bar. Where two sides fight, that tells friend from foe, and so does
/// a ring on the ground, by its shape too.
void markSide(PlayerEvent& hero, std::int64_t entity);
