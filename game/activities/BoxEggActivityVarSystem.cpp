#include "game/activities/BoxEggActivityVarSystem.h"

#include "game/core/SingletonMade.h"
#include "game/data/AtSync.h"

template class Singleton<BoxEggActivityVarSystem>;

namespace {
/// A box with its draws for coins and for videos.
struct BoxEggActivityContent {
    int boxId = 0;
    std::string startDate, endDate;
    int isActive = 0, coinLimit = 0, advLimit = 0, cost = 0;
    WIRE(boxId, startDate, endDate, isActive, coinLimit, advLimit, cost)
};

struct EggBoxes {
    std::optional<int> boxIsActive = 0;
    std::vector<std::optional<record::InParts<BoxEggActivityContent>>> boxContent;
    WIRE(boxIsActive, boxContent)
};

void takeBoxes(const EggBoxes& reply) {
    BoxEggActivityVarSystem& boxes = *BoxEggActivityVarSystem::Instance();
    take(boxes.boxIsActive, reply.boxIsActive);
    for (const auto& entry : reply.boxContent) {
        if (!entry) continue;
        const BoxEggActivityContent& box = entry->value;
        boxes.PutItemData({box.isActive, box.boxId, box.startDate, box.endDate, box.coinLimit, box.advLimit, box.cost});
    }
}

const AtSync boxes{SyncStep::eggBoxes, takeBoxes};
}  // namespace
