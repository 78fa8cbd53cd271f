#pragma once
#include "game/hero/PlayerEvent.h"

/// Hides its hero from the others while it stands still and does not aim. Other devices are not told that it aims;
/// there its shots give it away.
class Stealth final : public Component {
public:
    /// Whether somebody hides. Bots and pets do not see them.
    static bool isHidden(const PlayerEvent& hero);

    void onCreate() override;
    void onFrame() override;

private:
    bool isShown_ = true;
    double seenUntil_ = 0;  // after its last attack
};
