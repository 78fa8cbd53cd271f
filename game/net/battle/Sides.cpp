/*
 * Tells whether a hero is on the player's side by checking if both ids fall in the same team's
 * range, with the team size taken from the ranked or the ordinary configuration.
 */
#include "game/net/battle/Sides.h"

#include "game/core/GameConfigs.h"
#include "game/core/mode/ModeRules.h"
#include "game/net/QualifyingConfig.h"
#include "game/net/online/OneMatch.h"

// The server numbers the heroes of the second team directly after those of the first.
bool Utils::isBlue(std::int64_t entityId) {
    const std::int64_t own = OneMatch::now().entityId;
    if (entityId == own) return true;
    const bool ranked = ModeRules::now().isRanked;
    const std::int64_t team = ranked ? QualifyingConfig::shared().TeamNumber : GameConfigs::shared().TeamNumber;
    // With a team size of 5, ids 6 to 10 are the second team; any other id counts as the first.
    const auto isSecond = [team](std::int64_t id) { return id > team && id <= 2 * team; };
    return isSecond(entityId) == isSecond(own);
}

bool Utils::isRed(std::int64_t entityId) { return !isBlue(entityId); }
bool Utils::isMyTeam(std::int64_t myEntityId, std::int64_t other) { return isBlue(myEntityId) == isBlue(other); }
