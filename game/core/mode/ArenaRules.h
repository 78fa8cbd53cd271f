#pragma once
#include "game/core/mode/MatchPlan.h"

/// How the arenas differ in play, one row for each, as `ModeRules` does it for the modes. `AgeManager` has their names,
/// looks and tables.
struct ArenaRules {
    EArenaType arena;
    int maps = 9;                ///< at home, one of so many is laid out
    bool hasSimpleBots = false;  ///< bots grow with the player in large steps, and learn what a player is offered
    bool firesNonstop = false;   ///< everybody fires without a pause
    float damage = 1, push = 1;  ///< factors for what a hit does to its target
    bool isDark = false;         ///< only what is near can be seen

    /// The rules of the running match, or else of the last one.
    static const ArenaRules& now();
};
