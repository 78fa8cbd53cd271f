#pragma once

class PlayerEvent;

/// What follows a fall: a bot is replaced; the player's own hero comes back at once, is offered a way back, or the
/// match ends. The fallen hero must not be used afterwards.
void afterFall(PlayerEvent& fallen);

/// Puts the player's hero back where it fell in an offline match, with its size and all the skills it had learned.
void reviveAtHome();

/// Starts waiting for the server to bring the player's hero back.
void reviveInRoom();
bool isAwaited();  ///< true while the hero has not come back yet

/// The server's lists don't say which weapon the hero took last, so a chosen one replaces one from a box. Takes that
/// one again, which everybody sees.
void takeWeaponAgain();

/// The hero is back. It is paid for only now, so a player who loses the connection before that loses no money.
void payWayBack();
