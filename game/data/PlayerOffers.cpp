/*
 * Derives answers about cards, gifts and offers from three sources: the server records kept as
 * members, the login and draw counts in TempNetData, and the counters and day keys in
 * NativeDataManager. OfferRequests and ProfileSync fill these and then ask here what to open.
 * Apart from setToday, PutActivityVarItem and the first call of GetRewardDay, the methods store
 * nothing.
 */
#include "game/data/PlayerOffers.h"

#include <chrono>

#include "game/core/NativeDataManager.h"
#include "game/core/TimeHelper.h"
#include "game/data/UserDataManager.h"
#include "game/net/TempNetData.h"
#include "game/platform/KqOptimization.h"

namespace {

/// Where the player stands with the two gifts that are heroes. One who has the hero already does not get it again.
struct HeroGifts {
    static constexpr int heroOfSecond = 15, heroOfSeventh = 16;

    bool isSecondLeft = isLeft(1), isSeventhLeft = isLeft(6);
    bool hasSecond = UserDataManager::Instance()->getIsUnlockSkinId(heroOfSecond);
    bool hasSeventh = UserDataManager::Instance()->getIsUnlockSkinId(heroOfSeventh);

    static bool isLeft(std::size_t day) {
        const std::string& taken = TempNetData::Instance()->userSevenDrawRecord;
        // Days count from 0, so index 1 is the second day. In 1010000 its digit is 0, so that gift
        // is left. A record too short for the day counts as not left.
        return day < taken.size() && taken[day] == '0';
    }
    bool nothingOfBoth() const { return isSecondLeft && isSeventhLeft && hasSecond && hasSeventh; }
};

/// A moment as text, and back; both in local time.
std::optional<std::chrono::sys_seconds> momentOf(const std::string& text) {
    int year, hour, minute;
    unsigned month, day;
    // All five numbers must be read. The pattern has to fit the text of
    // TimeHelper::getCurTimeString, which GetRewardDay saves and reads back.
    if (std::sscanf(text.c_str(), "%d-%u-%u %d:%d", &year, &month, &day, &hour, &minute) != 5) return std::nullopt;
    const auto date = std::chrono::year(year) / month / day;
    if (!date.ok()) return std::nullopt;
    return std::chrono::sys_days(date) + std::chrono::hours(hour) + std::chrono::minutes(minute);
}

int timesShown(std::string_view counter) { return NativeDataManager::Instance()->getIntValue(counter, 0); }

}  // namespace

bool PlayerOffers::isToday(std::string_view key) {
    return NativeDataManager::Instance()->getStringValue(key, "") == KqOptimization::getCurDayStrig();
}

void PlayerOffers::setToday(std::string_view key) {
    NativeDataManager::Instance()->save(key, KqOptimization::getCurDayStrig());
}

bool PlayerOffers::GetNewCardIsOpen() const {
    return newPlayerCardDataConfig && newPlayerCardDataConfig->cardStatus == 1;
}

bool PlayerOffers::ActivityNewPlayerCardIsOpen() const {
    // It closes only when activityStatus is 1 and cardStatus is at least 2; 1 with 1 still shows.
    return newPlayerCardDataConfig &&
           !(newPlayerCardDataConfig->activityStatus == 1 && newPlayerCardDataConfig->cardStatus >= 2);
}

bool PlayerOffers::NewPlayerCardIsOverTime() const {
    const std::int64_t end =
        newPlayerCardDataConfig ? std::strtoll(newPlayerCardDataConfig->endtime.c_str(), nullptr, 10) : 0;
    // Without a card in force the end time does not matter. The end second itself already counts
    // as over.
    return !GetNewCardIsOpen() || TimeHelper::getUtcSecond() >= end;
}

bool PlayerOffers::NewPlayerCardIsBuy() const {
    return newPlayerCardDataConfig && newPlayerCardDataConfig->activityStatus == 1 &&
           newPlayerCardDataConfig->cardStatus > 0;
}

bool PlayerOffers::IsDoubleRechargeOpen() const {
    return doubleRechargeDataConfig && doubleRechargeDataConfig->rechargeIsActive == 1;
}

bool PlayerOffers::IsDoubleRechagePanelOpen() const {
    return doubleRechargeDataConfig && doubleRechargeDataConfig->panelIsActive == 1;
}

// The server sends the cards as bits of one number.
bool PlayerOffers::haveBreakThroughCard() const { return NativeDataManager::Instance()->getWeekCardPerpetual() & 1; }
bool PlayerOffers::haveIncreaseGoldencoinsCard() const {
    return NativeDataManager::Instance()->getWeekCardPerpetual() & 2;
}
bool PlayerOffers::haveIncreaseLuckyboxCard() const {
    // Any bit above the lowest two counts: 4 and 8 say yes, 3 says no.
    return NativeDataManager::Instance()->getWeekCardPerpetual() & ~3;
}

bool PlayerOffers::CanAcceptGift() const {
    const int taken = TempNetData::Instance()->userSevenDrawLoginCount;
    // Each gift needs a login of its own: with 3 taken after 3 logins there is none until the
    // fourth.
    if (taken > 6 || taken >= TempNetData::Instance()->userSevenLoginCount) return false;
    const HeroGifts heroes;
    // With five taken, two are left; if these are the heroes and the player has both, nothing
    // remains to give. With six taken, the one that is left decides. Below five, at least one of
    // the rest is no hero.
    if (taken == 5) return !heroes.nothingOfBoth();
    if (taken == 6) return !(heroes.isSecondLeft && heroes.hasSecond) && !(heroes.isSeventhLeft && heroes.hasSeventh);
    return true;
}

// Repeats the hero cases of CanAcceptGift without the login count, so both can be false, as with 3
// taken after 3 logins. Change the two together.
bool PlayerOffers::SevenDaysOver() const {
    const int taken = TempNetData::Instance()->userSevenDrawLoginCount;
    const HeroGifts heroes;
    if (taken == 5) return heroes.nothingOfBoth();
    if (taken == 6) return (heroes.isSecondLeft && heroes.hasSecond) || (heroes.isSeventhLeft && heroes.hasSeventh);
    return taken > 6;
}

int PlayerOffers::GetRewardDay() const {
    constexpr std::string_view key = "FirstLaunchDatePP";
    NativeDataManager& saved = *NativeDataManager::Instance();
    const std::string first = saved.getStringValue(key, ""), now = TimeHelper::getCurTimeString();
    if (first.empty()) {
        saved.save(key, now);
        return 1;
    }
    const auto begin = momentOf(first);
    if (!begin) {
        Game::current().log().error("the first launch is no date: " + first);
        return -1;
    }
    // Full spans of 24 hours count, not midnights: 23 hours and 59 minutes give 0, one minute more
    // gives 1.
    return std::chrono::duration_cast<std::chrono::days>(*momentOf(now) - *begin).count();
}

bool PlayerOffers::BothNoNeedForce() const {
    // The card needs its 5 shows in any case; a payment settles only the other offer.
    if (timesShown(FOUI_NEW_PLAYER_NUM) < FOUI_FORCE_LIMIT) return false;
    return UserDataManager::Instance()->HasFirstCharge() || timesShown(FOUI_FIRST_PAY_NUM) >= FOUI_FORCE_LIMIT;
}

PlayerOffers::ForcedOffer PlayerOffers::WhichPanel() const {
    const auto drawn = static_cast<ForcedOffer>(Game::current().random().whole(1, 3));
    // Expects that BothNoNeedForce has said no: the card is then still below its limit and needs
    // no check here.
    if (UserDataManager::Instance()->HasFirstCharge() || timesShown(FOUI_FIRST_PAY_NUM) >= FOUI_FORCE_LIMIT)
        return FORCE_NEW_PLAYER_CARD_PANEL;
    const bool hadCard = newPlayerCardDataConfig && newPlayerCardDataConfig->cardStatus != 0;
    // The draw decides only while both offers are open: 1 is the first payment, 2 the card.
    return hadCard || timesShown(FOUI_NEW_PLAYER_NUM) >= FOUI_FORCE_LIMIT ? FORCE_FIRST_PAY_PANEL : drawn;
}

bool PlayerOffers::WhetherForceOtherPanel() const { return Game::current().random().whole(1, 3) == 1; }

bool PlayerOffers::IsShowActivityPanel() const {
    const auto& activities = AllActivityVarSystem::Instance()->GetAllActivityVarItem();
    return !isToday(ACTIVITY_TIME_DATE) && std::ranges::any_of(activities, &AllActivityVarItem::IsExchangeIsOpen);
}

bool PlayerOffers::HasHaveCurActivity(const ActivityVarItem& item) const {
    return std::ranges::find(allActivityItem, item.ActivityId, &ActivityVarItem::ActivityId) != allActivityItem.end();
}

void PlayerOffers::PutActivityVarItem(const ActivityVarItem& item) {
    // The first item with an ActivityId stays; a later one with the same id is dropped, not
    // merged.
    if (!HasHaveCurActivity(item)) allActivityItem.push_back(item);
}

bool PlayerOffers::HaveHasOpenActivity() const {
    return std::ranges::find(allActivityItem, 1, &ActivityVarItem::exchangeIsActive) != allActivityItem.end();
}

std::vector<ActivityVarItem> PlayerOffers::GetActivityVarItems() const {
    auto items = allActivityItem;
    // Being stable, the split keeps the order inside both groups: A, weekend, B becomes A, B,
    // weekend.
    std::ranges::stable_partition(
        items, [](const ActivityVarItem& item) { return item.ActivityId != ActivityConstant::WEEKEND_ACTIVITY_TYPE; });
    return items;
}
