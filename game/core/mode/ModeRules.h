#pragma once
#include <string_view>

#include "game/core/mode/ModeManager.h"

/// What sets the modes apart, a row for each. Nobody else tests a mode's number: who needs another difference adds a
/// cell here and asks `ModeRules::now()`.
struct ModeRules {
    EModeType mode;
    std::string_view name;       ///< as reports and the log write it
    bool isTimed = false;        ///< its clock ends it, not a death
    bool hasTeams = false;       ///< two sides, which do not hurt their own
    bool hidesInGrass = false;   ///< who stands in tall grass or in a dark room is not seen
    bool hasMap = false;         ///< a small map shows where everybody is
    bool hasLinkAside = false;   ///< the sign of the link makes room for what else there is to see
    bool isRoom = false;         ///< an open room of many players: prizes wait at its end
    bool hasChests = false;      ///< chests and monsters, with skills that only help there
    bool isRanked = false;       ///< it counts for the season
    bool revives = false;        ///< who fell may come back into it
    bool hasOneLife = false;     ///< the last one standing wins
    float damage = 1;            ///< factor of what a shot does
    bool paysLevels = false;     ///< its coins grow with the level that was reached
    bool hasTeamSkills = false;  ///< other skills are offered than in the arena itself
    bool hasMonsters = false;    ///< the server brings monsters in, so it tells kinds and revivals apart
    bool countsPeople = false;   ///< one sees how many are in the room
    bool ranksKills = false;     ///< who beat most leads, whatever the score
    bool asksForEnd = false;     ///< its server says only when asked that the time is over
    bool bringsBack = false;     ///< the server brings back who fell, and hears from them until then

    /// Of the running match, or of the next one. An unknown mode counts as timed.
    static const ModeRules& now();
    static const ModeRules& of(EModeType mode);
};
