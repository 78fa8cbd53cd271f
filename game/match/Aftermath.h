#pragma once

class PlayerEvent;

/// What follows a fall: a bot is replaced; the player's own hero comes back at once, is offered a way back, or the
/// match ends. Nothing of the fallen may be used afterwards.
void afterFall(PlayerEvent& fallen);

/// The own hero stands where it fell, in an offline match, with all that it had learned and grown to.
void reviveAtHome();

/// The server brings the own hero back where it fell; from now on that is awaited.
void reviveInRoom();
bool isAwaited();  ///< it is not there yet

/// The hero is back. Only now its way back is paid: who loses the link before that loses no money.
void payWayBack();

/// Writes the score of the match into the profile, and answers it.
int getFinalScore();

/// The app may not come back: what the match has brought so far counts, and is paid at the latest at the next start.
void keepScore();

/// The result is shown: the match counts for its arena, and other arenas open as soon as the player has earned them.
void countMatch();
