#pragma once
#include "engine/object/Game.h"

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

/// Which match is played: all that is decided before it begins. `Match::begin` sets it, and nothing else does, so it
/// stays the same until the next match. What differs between modes follows from it: see `ModeRules`.
struct MatchPlan {
    EModeType mode = eOneUnlimited;
    EArenaType arena = eLow;
    bool isOnline = false;  ///< in a room of the server; the endless mode is also played at home

    /// The running match, or else the last one.
    static const MatchPlan& now() { return current(); }
    static MatchPlan& current() { return Game::current().part<MatchPlan>(); }  ///< for `Match::begin` and older names
};
