#pragma once

/// What the game asks the server by itself pauses after a failure, so that a server in trouble is not asked by every
/// player all the time: 20 s at first, then twice as long each time, up to ten minutes, also after a restart. All such
/// requests share the pause. What a player waits for goes out at once.
namespace Patience {
/// A request has failed.
void lose();
/// Whether the game may ask by itself now.
bool isBack();
/// Some seconds in that range, others for each player, so that they don't all ask in the same moment.
int chance(int least, int most);
}  // namespace Patience
