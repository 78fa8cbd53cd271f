#pragma once
#include "game/hero/PlayerEvent.h"
#include "game/net/battle/HerosList.h"

/// Gives a hero in a room what the server's frame lists for it and what it does not have yet: circling shields and
/// blades, pets, and the first seconds in which nobody can hurt it.
void wearFrame(PlayerEvent& hero, const SocketHeroData& told);
