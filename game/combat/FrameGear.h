#pragma once
#include "game/hero/PlayerEvent.h"
#include "game/net/battle/HerosList.h"

/// Gives a hero of a room what a frame of the server lists for it: shields and blades that circle, pets, and the moment
/// in which nobody can hurt it. What it has already stays.
void wearFrame(PlayerEvent& hero, const SocketHeroData& told);
