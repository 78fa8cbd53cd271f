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

/// What a newcomer plays before ordinary matches.
enum class Lesson {
    none,
    garden,        ///< eat, shoot, and leave through the door; always at home
    guided,        ///< the first match, behind that door
    guidedOnline,  ///< the same for a newcomer who wanted to meet others
};

/// Which match is played: all that is decided before it begins. `Match::begin` sets it, and nothing else does, so it
/// stays the same until the next match. What follows from it is said by `ModeRules`, `ArenaRules` and `LessonRules`.
struct MatchPlan {
    EModeType mode = eOneUnlimited;
    EArenaType arena = eLow;
    bool isOnline = false;  ///< in a room of the server; the endless mode is also played at home
    Lesson lesson = Lesson::none;

    /// The running match, or else the last one.
    static const MatchPlan& now() { return Game::current().part<MatchPlan>(); }
    /// For `Match::begin`, and for tests of whatever only reads the plan.
    static void set(const MatchPlan& plan) { Game::current().part<MatchPlan>() = plan; }
};
