#pragma once
#include "game/hero/PlayerEvent.h"
#include "game/net/battle/HerosList.h"

/// Gives a hero in a room what the server's frame lists for it and what it does not have yet: circling shields and
/// blades, pets, and the first seconds in which nobody can hurt it.
void wearFrame(PlayerEvent& hero, const SocketHeroData& told);

/// Shows who has beaten a hero that falls in this frame: on every screen it will fall away from them, and if it is the
/// player's, their name grows. Their last hit may still be on its way here, or may not be seen at all.
void showWinner(PlayerEvent& hero, const SocketHeroData& told);
