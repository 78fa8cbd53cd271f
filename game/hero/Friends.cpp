#include "game/hero/Friends.h"

#include "game/core/GameValues.h"
#include "game/core/mode/ModeRules.h"
#include "game/hero/PlayerEvent.h"
#include "game/net/battle/Sides.h"
#include "game/net/online/OneMatch.h"

static bool isOwn(const Object& hero) {
    const PlayerEvent* event = hero.get<PlayerEvent>();
    return event && event->IsSelf();
}

static std::optional<std::int64_t> entityOf(const Object& hero) {
    if (isOwn(hero)) return OneMatch::now().entityId;
    const PlayerEvent* event = hero.get<PlayerEvent>();
    return event && event->eid >= 0 ? std::optional(event->eid) : std::nullopt;
}

bool Utils::isMyTeam(const Object* me, const Object* other) {
    if (!me || !other) return true;
    if (!ModeRules::now().hasTeams || !GameValues::Instance()->OnNet || (isOwn(*me) && isOwn(*other))) return false;
    const auto mine = entityOf(*me), theirs = entityOf(*other);
    return mine && theirs && isMyTeam(*mine, *theirs);
}
