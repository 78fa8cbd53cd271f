#include "game/match/end/Settlement.h"

#include <algorithm>

#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Settings.h"
#include "game/core/SingletonMade.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/match/end/DayLimit.h"
#include "game/match/end/GameOverGiftManager.h"
#include "game/match/end/OwedMatches.h"
#include "game/match/end/Scorebook.h"
#include "game/match/panels/GiftBoxPanelManager.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/UIManager.h"
#include "game/ui/WaitingSign.h"

template class Singleton<Settlement>;

static const ModeRules& mode() { return ModeRules::of(Outcome::last().plan.mode); }

// The end of a match

/// Some modes never have a gift box. The others pay only on days with boxes, but when the day's limit is reached, a
/// match is still reported, since it earns points. At home that takes a network; a room may just have lost it.
bool Settlement::pays() {
    const bool hasBoxes = saved().GetGiftBoxCountsDay() > 0;
    const bool isInReach = Outcome::last().plan.isOnline || DeviceHelper::isNetworkReady();
    return mode().hasOneLife || paysItself() ||
           (isInReach && (hasBoxes || mode().isRanked || DayLimit::Instance()->isOverLimit()));
}

void Settlement::owe() {
    std::optional<PlayedMatch>& owed = OwedMatches::Instance()->last;
    if (Scorebook::shared().state >= MatchState::reported || (!owed && !pays())) return;
    const Outcome& match = Outcome::last();
    if (!owed) owed = {.roomId = RoomId, .pairType = match.plan.mode, .number = match.number};
    owed->score = Earnings::points(match);
    owed->addProcess = MatchPoints::beasts();
    if (mode().hasOneLife) owed->place = match.own.rank;
    owed->coinNum = match.plan.isOnline ? worth() : earned(watchTheVideo);  // the server limits those at home
    OwedMatches::Instance()->save();
}

bool Settlement::paysItself() { return !Outcome::last().plan.isOnline && !Settings::shared().isOn("server"); }

/// Asks first what the day still allows, so that the box does not promise more. The arena stays in view until the box
/// or the result covers it.
Routine Settlement::settle() {
    MatchState& state = Scorebook::shared().state;
    if (state >= MatchState::reported) co_return;
    owe();
    OwedMatches& owed = *OwedMatches::Instance();
    if (paysItself()) {
        state = MatchState::reported;
        owed.reportLast();
        co_return owed.payHere();
    }
    GameOverGiftManager& gifts = *GameOverGiftManager::Instance();
    if (!mode().hasOneLife && gifts.ifShowGiftBox() && !Outcome::last().isGuided()) {
        co_await gifts.requestIfOverLimit();
        owe();
    }
    // Nobody is promised an empty chest, and a newcomer's match ends without one.
    const bool hasBox =
        owed.last && worth() > 0 && !mode().hasOneLife && !Outcome::last().isGuided() && DeviceHelper::isNetworkReady();
    const Ref<GiftBoxPanelManager> box = hasBox ? UIManager::open<GiftBoxPanelManager>(UI_GIFT_BOX) : nullptr;
    while (box && !box->isTaken()) co_await nextFrame();
    if (owed.last) {
        state = MatchState::reported;
        owed.reportLast();
        const WaitingSign sign;
        co_await owed.untilPaid(longestWait);
    }
    if (box) UIManager::close(*box);
}

void Settlement::payRest() {
    watchTheVideo = false;
    OwedMatches::Instance()->reportLast();
    payBonus();
    RoomId = -1;
}

void Settlement::testUploadBattleResult() {
    constexpr int worth = 20;
    const int coins = Outcome::last().plan.isOnline ? 0 : worth;
    OwedMatches::Instance()->add({.roomId = RoomId, .coinNum = coins, .score = worth});
}

void Settlement::SetServerReward(RewardType type, int num) {
    Scorebook::shared().notePaid(Outcome::last().number, type == Diamond ? Paid{.diamonds = num} : Paid{.coins = num});
}

// Coins

/// Those of a match are multiplied by the player's card and by the skill "Piggy Bank".
int Settlement::GetAnyTypeCoinReward() {
    const int byCard = Earnings::coins(Outcome::last()) * NewPlayerCard::Instance()->getCoinMultipleOfActive();
    return static_cast<int>(static_cast<float>(byCard) * GameValues::Instance()->coinRatio);
}

int Settlement::earned(bool isMultiplied) {
    return GetAnyTypeCoinReward() * (isMultiplied ? profile().videoGetCoinMultiple() : 1);
}

int Settlement::worth(bool isMultiplied) { return DayLimit::Instance()->allowed(earned(isMultiplied)); }

// The bonus

/// What the score that was saved last still brings.
static int bonusDue() {
    const int base = profile().rewadType == Diamond ? profile().diamondGameOver
                     : profile().rewadType == Coin  ? profile().coinGameOver
                                                    : 0;
    const int all = Earnings::bonus(profile().getFinalScore(), profile().getBestScore(), base);
    const int before = saved().getPaidRecord();
    return std::max(all - Earnings::bonus(before, before, base), 0);
}

int Settlement::oweBonus(int paidRecord) {
    saved().setIsRewardOwed(true);
    saved().setPaidRecord(paidRecord);
    return bonusDue();
}

void Settlement::payBonus() {
    if (!saved().getIsRewardOwed()) return;
    saved().setIsRewardOwed(false);
    const int bonus = bonusDue();
    if (bonus == 0) return;
    if (profile().rewadType != Diamond) return profile().addCoin(bonus);
    profile().addDiamonds(bonus);
    saved().SetPurchaseNotEnough(false);
}
