/*
 * Looks up the planned arena in a constant table. An arena without a row gets the first row's
 * rules, so `eNormal` must stay first.
 */
#include "game/core/mode/ArenaRules.h"

#include <algorithm>
#include <array>

// Fields left out keep the header's defaults.
static constexpr std::array rules{
    ArenaRules{.arena = eNormal},
    ArenaRules{.arena = eLow, .maps = 2, .hasSimpleBots = true},
    ArenaRules{.arena = eHeigh},
    ArenaRules{.arena = eHot, .firesNonstop = true, .damage = 0.65f, .push = 0.3f},
    ArenaRules{.arena = eDark, .isDark = true},
};

const ArenaRules& ArenaRules::now() {
    const auto row = std::ranges::find(rules, MatchPlan::now().arena, &ArenaRules::arena);
    return row == rules.end() ? rules.front() : *row;
}
