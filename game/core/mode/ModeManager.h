#pragma once
#include "game/core/Singleton.h"
#include "game/core/mode/MatchPlan.h"

/// An older name for the mode in the `MatchPlan`.
class ModeManager : public Component {
public:
    /// The scene's instance, or null before its first frame.
    static ModeManager* current();
    static void setCurrent(ModeManager* manager);

    EModeType getModeType() const { return MatchPlan::now().mode; }

    void onBegin() override { setCurrent(this); }

    // Kept for others: the game itself calls none of these
    /// Whether the clock ends the match. True for a number that is no mode.
    bool getModeLimited() const;
    static void setModeType(EModeType mode);
};
