#pragma once

class PlayerEvent;

/// Whether a hero can attack somebody: a living rival whom it sees. Bots, pets and homing shots ask this, so that they
/// find nobody who is hidden from their hero.
bool notices(const PlayerEvent& hero, const PlayerEvent& other);
