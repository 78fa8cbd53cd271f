/*
 * Keeps the state of the seven login gifts and claims them. The sync fills the counts, the config
 * and the record of digits through `takeGifts`; `take` asks the server for a gift, and `keep`
 * books the answer and updates the record without waiting for the next sync. What can still be
 * claimed also depends on `HeroGifts`, because a hero the player owns already is no gift any more.
 * The first week is told apart from all this by a date saved separately.
 */
#include "game/activities/SevenLogin.h"

#include <chrono>

#include "engine/base/Parse.h"
#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/TimeHelper.h"
#include "game/core/text/numbersIn.h"
#include "game/data/ActivityConstant.h"
#include "game/data/AtSync.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/props/PropVarDataManger.h"
#include "game/platform/KqOptimization.h"

template class Singleton<SevenLogin>;

namespace {

/// The state of the two gifts that are heroes. A player who already has the hero does not get it again.
struct HeroGifts {
    static constexpr int heroOfSecond = 15, heroOfSeventh = 16;

    // Places count from 0 here, so 1 and 6 are the second and the seventh day.
    bool isSecondLeft = isLeft(1), isSeventhLeft = isLeft(6);
    bool hasSecond = profile().getIsUnlockSkinId(heroOfSecond);
    bool hasSeventh = profile().getIsUnlockSkinId(heroOfSeventh);

    static bool isLeft(std::size_t day) {
        const std::string& taken = SevenLogin::Instance()->userSevenDrawRecord;
        // While the record is still empty, no gift counts as left.
        return day < taken.size() && taken[day] == '0';
    }
    bool nothingOfBoth() const { return isSecondLeft && isSeventhLeft && hasSecond && hasSeventh; }
};

constexpr std::string_view lastGreeting = "FOUI_FIRST_LOAD_GAME";

}  // namespace

bool SevenLogin::CanAcceptGift() const {
    const int taken = userSevenDrawLoginCount;
    // Each day logged in allows one gift: with 3 logins and 3 claimed, nothing is due.
    if (taken > 6 || taken >= userSevenLoginCount) return false;
    const HeroGifts heroes;
    // With up to 4 claimed at least 3 are left, so one of them is no hero. With 5 claimed the last
    // two may both be heroes the player owns, and with 6 the last one may be.
    if (taken == 5) return !heroes.nothingOfBoth();
    if (taken == 6) return !(heroes.isSecondLeft && heroes.hasSecond) && !(heroes.isSeventhLeft && heroes.hasSeventh);
    return true;
}

// Follows the cases of `CanAcceptGift` but leaves out the logins: 3 claimed after 3 logins means
// waiting for the next one, not the end.
bool SevenLogin::SevenDaysOver() const {
    const int taken = userSevenDrawLoginCount;
    const HeroGifts heroes;
    if (taken == 5) return heroes.nothingOfBoth();
    if (taken == 6) return (heroes.isSecondLeft && heroes.hasSecond) || (heroes.isSeventhLeft && heroes.hasSeventh);
    return taken > 6;
}

bool SevenLogin::isTaken(int day) const {
    // Day 0 wraps round to the largest `size_t` and so fails the range check.
    const auto place = static_cast<std::size_t>(day - 1);
    return place < userSevenDrawRecord.size() && userSevenDrawRecord[place] == '1';
}

Later<Answer<SevenLoginReward>> SevenLogin::take(const std::string& day) {
    struct Draw {
        int userId;
        std::string day;
        WIRE(userId, day)
    };
    const Draw draw{Player::shared().id, day};
    int number = 0;
    parse(day, number);
    // The number is captured by value, since the text behind `day` may be gone when the answer
    // comes.
    return claim<SevenLoginReward>(NetConfig::HttpTaskType_SevenLoginActivity, draw,
                                   [number](const SevenLoginReward& gift) { Instance()->keep(gift, number); });
}

void SevenLogin::keep(const SevenLoginReward& gift, int day) {
    for (const int hero : numbersIn(gift.skin)) profile().setUnlockSkinId(hero, true);
    constexpr int inDiamonds = 2, inEggCoins = 4;
    const int coins = gift.coin > 0 ? profile().takeCoins(gift.coin) : 0;
    const int diamonds = gift.diamond > 0 ? profile().takeDiamonds(gift.diamond) : 0;
    brought_ = gift.type == inDiamonds ? diamonds : coins;

    const auto place = static_cast<std::size_t>(day - 1);
    // `std::exchange` gives the old digit, so a second answer for the same day does not raise the
    // count again.
    if (place < userSevenDrawRecord.size() && std::exchange(userSevenDrawRecord[place], '1') != '1')
        ++userSevenDrawLoginCount;

    if (gift.type == inEggCoins && gift.gameCoin < 1) Game::current().log().error("a gift of no egg coins");
    if (gift.type == inEggCoins && gift.gameCoin >= 1) {
        PropVarDataManger::Instance()->PutPropItemData({ActivityConstant::PROP_ID_EGG_NIU, gift.gameCoin});
        EventDispatcher::shared().InvokeEvent(eEventGetEggEffectRefresh);
    }
    EventDispatcher::shared().InvokeEvent(eEventRefreshHomeGlodAndDiamond);
}

int SevenLogin::GetRewardDay() const {
    constexpr std::string_view key = "FirstLaunchDatePP";
    const std::string first = saved().getStringValue(key, ""), now = TimeHelper::getCurTimeString();
    if (first.empty()) {
        saved().save(key, now);
        return 1;
    }
    const auto begin = TimeHelper::dateOf(first);
    if (!begin) {
        // The unreadable date stays saved, so later calls return −1 too, and `isFirstWeek` is
        // false.
        Game::current().log().error("the first launch is no date: " + first);
        return -1;
    }
    // Only full days count: a difference of 47 hours gives 1.
    if (const auto today = *TimeHelper::dateOf(now); today >= *begin)
        return std::chrono::duration_cast<std::chrono::days>(today - *begin).count();
    saved().save(key, now);  // the clock had been ahead
    return 0;
}

bool SevenLogin::isFirstWeek() const {
    const int day = GetRewardDay();
    return day >= 0 && day < 7;
}

bool SevenLogin::isCurDayFirstInGame() const { return !KqOptimization::isToday(lastGreeting); }
void SevenLogin::setCurDayFirstInGame() { KqOptimization::setToday(lastGreeting); }

namespace {
struct Gifts {
    std::optional<int> userSevenLoginCount = 0, userSevenDrawLoginCount = 0;
    std::optional<int> userSevenDrawLoginRecord = 0;  // one bit for each claimed gift
    std::optional<record::InText<std::vector<GetSevenActivityRewardReturn>>> sevenLoginConfigs;
    WIRE(userSevenLoginCount, userSevenDrawLoginCount, userSevenDrawLoginRecord, sevenLoginConfigs)
};

void takeGifts(const Gifts& reply) {
    SevenLogin& gifts = *SevenLogin::Instance();
    take(gifts.userSevenLoginCount, reply.userSevenLoginCount);
    take(gifts.userSevenDrawLoginCount, reply.userSevenDrawLoginCount);
    if (reply.sevenLoginConfigs) {
        gifts.sevenloginAwardConfig = reply.sevenLoginConfigs->value;
        // An empty list is dropped, so a config set here holds at least one gift.
        if (gifts.sevenloginAwardConfig->empty()) gifts.sevenloginAwardConfig.reset();
    }
    if (!reply.userSevenDrawLoginRecord) return;
    gifts.userSevenDrawRecord.clear();
    // The lowest bit is the first day: 5, in bits 101, gives "1010000", the gifts of days 1 and 3.
    for (int day = 0; day < 7; ++day)
        gifts.userSevenDrawRecord += *reply.userSevenDrawLoginRecord >> day & 1 ? '1' : '0';
}

const AtSync gifts{SyncStep::sevenLogin, takeGifts};
}  // namespace
