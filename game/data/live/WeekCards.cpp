#include "game/data/live/WeekCards.h"

#include "game/core/NativeDataManager.h"
#include "game/data/AtSync.h"

static int bought() { return NativeDataManager::Instance()->getWeekCardPerpetual(); }

bool WeekCards::haveBreakThroughCard() { return bought() & 1; }
bool WeekCards::haveIncreaseGoldencoinsCard() { return bought() & 2; }
bool WeekCards::haveIncreaseLuckyboxCard() { return bought() & ~3; }

void WeekCards::keep() const {
    NativeDataManager& saved = *NativeDataManager::Instance();
    if (perpetual) saved.setWeekCardPerpetual(*perpetual);
    if (common) saved.setWeekCardCommon(*common);
    if (commonRemain) saved.setWeekCardCommonRemain(*commonRemain);
    if (advance) saved.setWeekCardAdvance(*advance);
    if (advanceRemain) saved.setWeekCardAdvanceRemain(*advanceRemain);
}

namespace {
/// A sync that does not name a card for some days says that there is none. What was bought for good stays.
struct SyncedCards : WeekCards {
    SyncedCards() { common = advance = 0, commonRemain = advanceRemain = -1; }
};

const AtSync cards{SyncStep::weekCards, +[](const SyncedCards& reply) { reply.keep(); }};
}  // namespace
