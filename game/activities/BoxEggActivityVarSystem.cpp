/*
 * Holds the open egg boxes of the last sync and tells what can be drawn from them. takeBoxes
 * converts the reply, and takeSynced rebuilds the list through PutItemData, which drops inactive
 * boxes. The queries combine the boxes with their terms from BoxLimitDicManager and with the
 * weekly flag from Festival.
 */
#include "game/activities/BoxEggActivityVarSystem.h"

#include "game/activities/Festival.h"
#include "game/core/SingletonMade.h"
#include "game/data/AtSync.h"
#include "game/data/UserDataManager.h"
#include "game/platform/DeviceHelper.h"

template class Singleton<BoxEggActivityVarSystem>;

std::vector<BoxEggActivityVarItem> BoxEggActivityVarSystem::GetAllBoxVarItems() const {
    std::vector<BoxEggActivityVarItem> known;
    // The table row's pointer serves as the condition: null drops the box.
    std::ranges::copy_if(allBoxVarItems.all(), std::back_inserter(known), &BoxEggActivityVarItem::GetBoxLimitDicItem);
    std::ranges::stable_partition(known,
                                  [](const BoxEggActivityVarItem& box) { return Festival::of(box.boxId).isWeekly; });
    return known;
}

void BoxEggActivityVarSystem::takeSynced(const std::vector<BoxEggActivityVarItem>& told) {
    // Emptied first, so a box that the reply omits or marks as inactive disappears.
    allBoxVarItems = {};
    for (const BoxEggActivityVarItem& box : told) PutItemData(box);
}

bool BoxEggActivityVarSystem::HasAdvAndCoinNums() {
    const auto hasEgg = [](const BoxEggActivityVarItem& box) {
        if (!Festival::of(box.boxId).isWeekly) return false;
        const BoxLimitDicItem* terms = box.GetBoxLimitDicItem();
        // Without a table row, only a video can give an egg. With coin draws left and a coinEggNum
        // of 100, 99 coins are not enough and 100 are.
        return (box.advNum > 0 && DeviceHelper::hasAds()) ||
               (box.coinNum > 0 && terms && profile().CoinNum() >= terms->coinEggNum);
    };
    return std::ranges::any_of(allBoxVarItems.all(), hasEgg);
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
    std::optional<std::vector<std::optional<record::InParts<BoxEggActivityContent>>>> boxContent;
    WIRE(boxIsActive, boxContent)
};

void takeBoxes(const EggBoxes& reply) {
    BoxEggActivityVarSystem& boxes = *BoxEggActivityVarSystem::Instance();
    // Taken before the check below, so a reply without boxes can still open or close the machine
    // while the held boxes stay.
    take(boxes.boxIsActive, reply.boxIsActive);
    if (!reply.boxContent) return;
    std::vector<BoxEggActivityVarItem> told;
    for (const auto& entry : *reply.boxContent) {
        if (!entry) continue;
        const BoxEggActivityContent& box = entry->value;
        // Filled by position, so the order must match the fields of BoxEggActivityVarItem:
        // coinLimit becomes coinNum, and advLimit becomes advNum.
        told.push_back({box.isActive, box.boxId, box.startDate, box.endDate, box.coinLimit, box.advLimit, box.cost});
    }
    boxes.takeSynced(told);
}

const AtSync boxes{SyncStep::eggBoxes, takeBoxes};
}  // namespace
