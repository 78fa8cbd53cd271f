#pragma once
#include "game/match/GameLogic.h"

/// The kinds of matches. The server knows them by these numbers.
enum EModeType {
    eOneUnlimited = 1,
    eTeamUnlimited = 2,
    eOneLimited = 3,
    eTeamLimited = 4,
    e5V5Limited = 5,
    eOneUnlimitedNew = 7,
    eOneUnlimitedRoomNew = 8,
    eBattleRoyale = 9,
    eQualifying = 10,
};

/// Holds the mode of the current match, or of the next one. Everything that differs between modes asks it.
class ModeManager : public Component {
public:
    EModeType getModeType() const { return modeType_; }
    void setModeType(EModeType type) { modeType_ = type; }
    /// The timed rooms, and whatever no mode is.
    bool getModeLimited() const;

    void onBegin() override { GameLogic::shared().SetModeManager(this); }

private:
    EModeType modeType_ = eOneUnlimited;
};
