#pragma once
#include "engine/object/Routine.h"
#include "game/core/mode/MatchPlan.h"

/// The way back into a match that goes on without the player. A mode whose matches wait for players who dropped out
/// defines its own, beside its code:
///
///     const Comeback versus{e5V5Limited, goBack};
///
/// `Comeback::offer(e5V5Limited)` opens a panel that asks the player, over the arena or the lobby. `lead` runs while
/// that panel is open. If the server does not answer, it just ends, and the player may press again.
class Comeback {
public:
    Comeback(EModeType mode, Routine (*way)());
    Comeback(const Comeback&) = delete;

    /// Returns false when it is offered already.
    static bool offer(EModeType mode);
    /// The mode that was offered last.
    static EModeType offered();
    /// Leads back into that match.
    static Routine lead();

private:
    EModeType mode_;
    Routine (*lead_)();
};
