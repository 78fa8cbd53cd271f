#pragma once
#include <string_view>

#include "game/core/mode/MatchPlan.h"

/// What distinguishes the modes, one row for each. No other code compares mode numbers: to add a difference, add a
/// field here and read it through `ModeRules::now()`.
struct ModeRules {
    EModeType mode;
    std::string_view name;       ///< as it appears in reports and the log
    bool isTimed = false;        ///< the clock ends the match, not a death
    bool hasTeams = false;       ///< two sides, without friendly fire
    bool isForParties = false;   ///< played by a party, whose members met by a code
    bool hidesInGrass = false;   ///< heroes in tall grass or in a dark room cannot be seen
    bool hasMap = false;         ///< a small map shows where everybody is
    bool hasLinkAside = false;   ///< the connection indicator moves aside for the rest of the display
    bool isRoom = false;         ///< an open room of many players, with prizes at its end
    bool hasChests = false;      ///< has chests and monsters, and skills that are only useful with them
    bool isRanked = false;       ///< counts for the season
    bool revives = false;        ///< a fallen player may be revived
    bool hasOneLife = false;     ///< the last one standing wins
    float damage = 1;            ///< factor for the damage of shots
    bool paysLevels = false;     ///< coins depend on the level reached
    bool hasTeamSkills = false;  ///< offers the skills of the team modes instead of the arena's
    bool hasMonsters = false;    ///< the server adds monsters, so its messages distinguish kinds and revivals
    bool countsPeople = false;   ///< shows how many players are in the room
    bool ranksKills = false;     ///< ranks players by kills, not by score
    bool asksForEnd = false;     ///< the server reports that time is over only when asked
    bool bringsBack = false;     ///< the server revives fallen players, and expects messages from them until then
    std::string_view again;      ///< the `Entrance` to another such match; none: the server finds a room at once

    /// The rules of the running match, or else of the last one. An unknown mode counts as timed.
    static const ModeRules& now();
    static const ModeRules& of(EModeType mode);
};
