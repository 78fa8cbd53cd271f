/*
 * Decides which heroes are on the same side, by their numbers in an online match with teams. In
 * other modes `entityOf` gives `nobody`, which is no one's friend.
 */
#include "game/hero/Friends.h"

#include "game/core/mode/ModeRules.h"
#include "game/hero/PlayerEvent.h"
#include "game/net/battle/Sides.h"
#include "game/net/online/OneMatch.h"

std::int64_t Utils::entityOf(const PlayerEvent& hero) {
    if (!ModeRules::now().hasTeams || !MatchPlan::now().isOnline) return nobody;
    return hero.IsSelf() ? OneMatch::now().entityId : hero.eid;
}

bool Utils::isFriend(std::int64_t entity, const PlayerEvent& other) {
    const std::int64_t its = entityOf(other);
    return entity != nobody && its != nobody && isMyTeam(entity, its);
}

bool Utils::isMyTeam(const Object* me, const Object* other) {
    // A missing object counts as a friend, so no harm comes of it.
    if (!me || !other) return true;
    const PlayerEvent *mine = me->get<PlayerEvent>(), *its = other->get<PlayerEvent>();
    return mine && its && !(mine->IsSelf() && its->IsSelf()) && isFriend(entityOf(*mine), *its);
}
