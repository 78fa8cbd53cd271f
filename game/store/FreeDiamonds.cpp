#include "game/store/FreeDiamonds.h"

#include "engine/base/Parse.h"
#include "game/core/NativeDataManager.h"
#include "game/core/TimeHelper.h"
#include "game/platform/KqPayData.h"

using namespace std::chrono;

static constexpr std::string_view lastDaily = "Reward_Claim_Datetime";  // a local time
static constexpr std::string_view lastWeekly = "WeeklyReward";          // a UTC time, "_" and the card

bool FreeDiamonds::CanShowDailyReward() {
    const std::string taken = saved().getStringValue(lastDaily, "");
    if (taken.empty()) return true;
    const auto then = TimeHelper::dateOf(taken), now = TimeHelper::dateOf(TimeHelper::getCurTimeString());
    if (then && *then > *now) takeDaily();  // the clock had been ahead: the 23 hours count from now on
    return then && *now - *then >= hours(23);
}

void FreeDiamonds::takeDaily() { saved().save(lastDaily, TimeHelper::getCurTimeString()); }

int FreeDiamonds::CheckWeeklyReward() {
    constexpr int lastCard = 4;
    const std::string taken = saved().getStringValue(lastWeekly, "");
    if (taken.empty()) return 0;
    const auto parts = split(taken, '_');
    const auto then = TimeHelper::dateOf(parts[0]);
    int card = 0;
    if (!then || parts.size() < 2 || !parse(parts[1], card)) return cardLocked;
    const auto now = TimeHelper::dateOf(TimeHelper::getUtcTimeString());
    const auto passed = floor<days>(*now) - floor<days>(*then);
    if (passed < days(0)) takeWeekly(card);  // the clock had been ahead: the week counts from now on
    return passed < weeks(1) || card < 0 || card >= lastCard ? cardTaken : card + 1;
}

int FreeDiamonds::cardsTaken() {
    const std::string taken = saved().getStringValue(lastWeekly, "");
    int card = -1;
    parse(split(taken, '_').back(), card);
    return card + 1;
}

/// The lobby asks twice a second, so this does not read the table each time.
std::vector<DiamondItemData> FreeDiamonds::weeklyCards() {
    constexpr int weekly = 2;
    auto cards = KqPayData::list();
    std::erase_if(cards, [](const DiamondItemData& row) {
        return row.cardType != weekly || row.isShow != DiamondItemData::card;
    });
    return cards;
}

void FreeDiamonds::takeWeekly(int card) {
    saved().save(lastWeekly, TimeHelper::getUtcTimeString() + "_" + std::to_string(card));
}
