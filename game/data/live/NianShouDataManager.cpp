/*
 * Takes the beast hunt out of a profile sync, stores it in the manager and then has the button and
 * the mark refreshed.
 */
#include "game/data/live/NianShouDataManager.h"

#include "game/core/EventDispatcher.h"
#include "game/data/AtSync.h"

namespace {
/// Without a word of it there is no hunt.
struct Hunt {
    std::optional<record::InParts<DragonActivity>> dragonActivity;
    WIRE(dragonActivity)
};

void takeHunt(const Hunt& reply) {
    auto& hunt = NianShouDataManager::Instance()->activityData;
    // Cleared first, so that a reply without a hunt ends the previous one.
    hunt.reset();
    if (reply.dragonActivity) hunt = reply.dragonActivity->value;
    for (const auto event : {eEventNianShouBtn, eEventRefreshNianShouMark})
        EventDispatcher::shared().InvokeEvent(event);
}

const AtSync hunt{SyncStep::beast, takeHunt};
}  // namespace
