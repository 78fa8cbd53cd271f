#pragma once
#include "game/core/Singleton.h"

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

/// The tiers in which matches are played. Their numbers are stored, and the server knows them.
enum EArenaType : int {
    eNormal,  ///< no tier of its own
    eLow,
    eHeigh,
    eHot,
    eDark,
    eALL,  ///< in conditions: all of them together; in table paths: the current one
};

/// Holds the mode of the current match, or of the next one. Everything that differs between modes asks it.
class ModeManager : public Component {
public:
    /// The one of the scene, or none before its first frame.
    static ModeManager* current();
    static void setCurrent(ModeManager* manager);

    EModeType getModeType() const { return modeType_; }
    void setModeType(EModeType type) { modeType_ = type; }
    /// Whether a match has its end by the clock. A number that is no mode counts as such.
    bool getModeLimited() const;

    void onBegin() override { setCurrent(this); }

private:
    EModeType modeType_ = eOneUnlimited;
};
