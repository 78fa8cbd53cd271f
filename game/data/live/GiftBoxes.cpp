#include "game/core/NativeDataManager.h"
#include "game/data/AtSync.h"

namespace {
/// How many gift boxes players get per day, and from which level on.
struct Allowance {
    std::optional<int> boxTimeOver = 0, videoTimeOver = 0, levelLimit = 0;
    WIRE(boxTimeOver, videoTimeOver, levelLimit)
};

void takeAllowance(const Allowance& reply) {
    if (reply.boxTimeOver) saved().SetGiftBoxCountsDay(*reply.boxTimeOver);
    if (reply.videoTimeOver) saved().SetGiftBoxCountsVideoDay(*reply.videoTimeOver);
    if (reply.levelLimit) saved().SetGiftBoxLevel(*reply.levelLimit);
}

const AtSync allowance{SyncStep::giftBoxes, takeAllowance};
}  // namespace
