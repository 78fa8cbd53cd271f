#include "game/activities/BoxEggActivityVarSystem.h"

#include "game/core/SingletonMade.h"
#include "game/data/AtSync.h"
#include "game/data/UserDataManager.h"

template class Singleton<BoxEggActivityVarSystem>;

std::vector<BoxEggActivityVarItem> BoxEggActivityVarSystem::GetAllBoxVarItems() const {
    std::vector<BoxEggActivityVarItem> known;
    std::ranges::copy_if(boxes_.all(), std::back_inserter(known), &BoxEggActivityVarItem::GetBoxLimitDicItem);
    std::ranges::stable_partition(
        known, [](const BoxEggActivityVarItem& box) { return box.boxId == ActivityConstant::WEEKEND_EGG_BOX_ID; });
    return known;
}

bool BoxEggActivityVarSystem::HasAdvAndCoinNums() {
    const BoxEggActivityVarItem* weekend = boxes_.find(ActivityConstant::WEEKEND_EGG_BOX_ID);
    const BoxLimitDicItem* terms = weekend ? weekend->GetBoxLimitDicItem() : nullptr;
    if (!weekend) return false;
    return weekend->advNum > 0 || (weekend->coinNum > 0 && terms && profile().CoinNum() >= terms->coinEggNum);
}

namespace {
/// A box, with the number of draws left for coins and for videos.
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
