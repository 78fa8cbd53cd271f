/*
 * Finds the properties of a mode in a constant table. `now()` takes the mode number from the
 * current plan and passes it to `of()`, which returns a reference to a row that lives as long as
 * the program, so callers may keep it. A row states its mode, its name and whatever differs from
 * the defaults in the struct.
 */
#include "game/core/mode/ModeRules.h"

#include <algorithm>
#include <array>

namespace {

// Shots do 71% of their usual damage with this factor: 100 points become 71.
constexpr float softer = 0.71f;

// Designated initializers must follow the order in which the struct declares its fields, so moving
// a field there means reordering these rows.
constexpr std::array rules{
    ModeRules{.mode = eOneUnlimited, .name = "eOneUnlimited", .isRoom = true, .paysLevels = true, .countsPeople = true},
    ModeRules{.mode = eTeamUnlimited, .name = "eTeamUnlimited", .isForParties = true},
    ModeRules{.mode = eOneLimited,
              .name = "eOneLimited",
              .isTimed = true,
              .hasTeamSkills = true,
              .ranksKills = true,
              .bringsBack = true},
    ModeRules{.mode = eTeamLimited,
              .name = "eTeamLimited",
              .isTimed = true,
              .isForParties = true,
              .paysLevels = true,
              .hasTeamSkills = true,
              .asksForEnd = true,
              .bringsBack = true,
              .again = "AgainParty"},
    ModeRules{.mode = e5V5Limited,
              .name = "e5V5Limited",
              .hasTeams = true,
              .hidesInGrass = true,
              .hasTeamSkills = true,
              .bringsBack = true,
              .again = "Again5v5"},
    ModeRules{.mode = eOneUnlimitedNew,
              .name = "eOneUnlimitedNew",
              .isRoom = true,
              .revives = true,
              .damage = softer,
              .paysLevels = true,
              .hasMonsters = true,
              .bringsBack = true},
    ModeRules{.mode = eOneUnlimitedRoomNew,
              .name = "eOneUnlimitedRoomNew",
              .hasMap = true,
              .isRoom = true,
              .hasChests = true,
              .revives = true,
              .damage = softer,
              .paysLevels = true,
              .hasMonsters = true,
              .bringsBack = true},
    ModeRules{.mode = eBattleRoyale,
              .name = "eBattleRoyale",
              .hidesInGrass = true,
              .hasMap = true,
              .hasLinkAside = true,
              .hasOneLife = true,
              .hasMonsters = true,
              .bringsBack = true,
              .again = "BattleRoyale"},
    ModeRules{.mode = eQualifying,
              .name = "eQualifying",
              .hasTeams = true,
              .hidesInGrass = true,
              .hasLinkAside = true,
              .isRanked = true,
              .hasTeamSkills = true,
              .bringsBack = true},
};
// `EModeType{}` is 0, which is no mode's number. The name and `again` stay empty here.
constexpr ModeRules unknown{.mode = EModeType{}, .isTimed = true};

}  // namespace

const ModeRules& ModeRules::of(EModeType mode) {
    // The numbers have gaps, there being no 6, so a row is found by its mode and not by its index.
    // Asking for 6 gives `unknown`.
    const auto row = std::ranges::find(rules, mode, &ModeRules::mode);
    return row == rules.end() ? unknown : *row;
}

const ModeRules& ModeRules::now() { return of(MatchPlan::now().mode); }
