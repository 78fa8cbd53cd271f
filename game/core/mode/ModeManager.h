#pragma once
#include "game/core/Singleton.h"

/// The kinds of matches, by the server's numbers.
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

/// The tiers in which matches are played. The numbers are saved and sent to the server.
enum EArenaType : int {
    eNormal,  ///< no particular tier
    eLow,
    eHeigh,
    eHot,
    eDark,
    eALL,  ///< in conditions: all arenas together; in table paths: the current one
};

/// Holds the mode of the current match, or else of the next one. Everything that differs between modes asks it.
class ModeManager : public Component {
public:
    /// The scene's instance, or null before its first frame.
    static ModeManager* current();
    static void setCurrent(ModeManager* manager);

    EModeType getModeType() const { return modeType_; }
    void setModeType(EModeType type) { modeType_ = type; }
    /// Whether the clock ends the match. True for a number that is no mode.
    bool getModeLimited() const;

    void onBegin() override { setCurrent(this); }

private:
    EModeType modeType_ = eOneUnlimited;
};
