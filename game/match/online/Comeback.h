#pragma once
#include "engine/object/Routine.h"
#include "game/core/mode/ModeManager.h"

/// The way back into a match that goes on without the player. A mode whose matches wait for those who dropped out
/// brings its own, beside its code:
///
///     const Comeback versus{e5V5Limited, goBack};
///
/// `Comeback::offer(e5V5Limited)` asks the player, over the arena or over the lobby. `lead` runs as long as that panel
/// is open; when the server does not answer it simply ends, and the player may press again.
class Comeback {
public:
    Comeback(EModeType mode, Routine (*lead)());
    Comeback(const Comeback&) = delete;

    /// False when it is offered already.
    static bool offer(EModeType mode);
    /// Of the mode in which the player is.
    static Routine lead();

private:
    EModeType mode_;
    Routine (*lead_)();
};
