#include "game/data/live/WeekCards.h"

#include <algorithm>

#include "game/core/NativeDataManager.h"
#include "game/data/AtSync.h"
#include "game/data/MoneyTalk.h"

static int bought() { return saved().getWeekCardPerpetual(); }

bool WeekCards::haveBreakThroughCard() { return bought() & 1; }
bool WeekCards::haveIncreaseGoldencoinsCard() { return bought() & 2; }
bool WeekCards::haveIncreaseLuckyboxCard() { return bought() & ~3; }

void WeekCards::keep() const {
    if (perpetual) saved().setWeekCardPerpetual(*perpetual);
    if (common) saved().setWeekCardCommon(*common);
    if (commonRemain) saved().setWeekCardCommonRemain(*commonRemain);
    if (advance) saved().setWeekCardAdvance(*advance);
    if (advanceRemain) saved().setWeekCardAdvanceRemain(*advanceRemain);
}

void WeekCards::refreshWeekCardDataById(bool isBuy, std::string_view productId) {
    constexpr int days = 6;  // not counting the first
    constexpr std::array forGood{"break_through_card", "increase_goldencoins_card", "increase_luckybox_card"};
    WeekCards changed;
    if (productId == "common_weekly_card") {
        changed.common = isBuy ? 1 : 0;
        if (isBuy) changed.commonRemain = days;
    } else if (productId == "senior_weekly_card") {
        changed.advance = isBuy ? 1 : 0;
        if (isBuy) changed.advanceRemain = days;
    } else if (const auto card = std::ranges::find(forGood, productId); isBuy && card != forGood.end()) {
        changed.perpetual = bought() | 1 << (card - forGood.begin());
    }
    changed.keep();
}

namespace {
/// If a sync leaves out a temporary card, the player has none. Permanent cards stay.
struct SyncedCards : WeekCards {
    SyncedCards() { common = advance = 0, commonRemain = advanceRemain = -1; }
};

/// If something was bought while the server was answering, the reply lacks it. The next sync follows at once.
void takeCards(const SyncedCards& reply) {
    if (MoneyTalk::Instance()->isAgreed()) reply.keep();
}
const AtSync cards{SyncStep::weekCards, takeCards};
}  // namespace
