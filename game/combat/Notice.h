#pragma once

class PlayerEvent;

/// Whether somebody else is alive and no friend of the hero. Homing shots find all of them.
bool isRival(const PlayerEvent& hero, const PlayerEvent& other);

/// Whether bots and pets go for somebody: a rival who does not hide.
bool notices(const PlayerEvent& hero, const PlayerEvent& other);
