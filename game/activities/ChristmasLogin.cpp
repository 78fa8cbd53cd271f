/*
 * Runs the login gifts from the profile sync to the payout. takeSale stores the reward lists and
 * calls keepUp, which asks for the player's progress through lookToday and look. The answer goes
 * into ChristmasRecvData, ResolveServerData derives the state of the rewards from it, and the
 * looked signal tells the panels. A claim pays first, then updates the held logs and derives the
 * states again. today_ keeps syncs from repeating the question, and remembers that the activity is
 * over.
 */
#include "game/activities/ChristmasLogin.h"

#include <algorithm>

#include "game/core/Day.h"
#include "game/core/EventDispatcher.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/data/ActivityConstant.h"
#include "game/data/AtSync.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/news/NetForNotice.h"
#include "game/platform/DeviceHelper.h"

template class Singleton<ChristmasLogin>;

void ChristmasLogin::onCreate() {
    // This also clears `over`, so after a change of day the next sync with rewards asks the server
    // again.
    Day::Instance()->begun.add(*this, [this] { today_ = unasked; });
}

void ChristmasLogin::end() {
    // Remembered apart from the lists, because a later sync can fill them again; keepUp then sees
    // this state and empties them.
    today_ = over;
    ChristmasRecvData.reset();
    mEveryDayLoginAwardConfig.clear();
    mTotalLoginAwardConfig.clear();
    ActivityConstant::shared().mSaleActiveOpen = false;
}

/// Called after each sync, which also brings the rewards when the server has already said that it is over.
void ChristmasLogin::keepUp() {
    // Must come first: end() empties the lists, so isKnown() is false below and no request starts.
    if (today_ == over) end();
    if (isKnown() && today_ == unasked) run(lookToday());
}

Routine ChristmasLogin::lookToday() {
    // Set before the wait, so a sync that arrives meanwhile does not ask a second time.
    today_ = asked;
    const auto answer = co_await look();
    // Lets the next sync try again.
    if (!answer.isAnswered()) today_ = unasked;
    if (answer.code == isOver) end();
}

Later<Answer<ChristmasActivityData>> ChristmasLogin::look() {
    struct Client {
        int userId;
        std::string clientVersion;
        int systemType, channelId;
        std::string hardId;
        WIRE(userId, clientVersion, systemType, channelId, hardId)
    };
    const Client client{Player::shared().id, Debugger::shared().cv, Debugger::shared().systemType,
                        NetForNotice::GetChannel(), DeviceHelper::getDeviceId()};
    return ask<ChristmasActivityData>(NetConfig::HttpTaskType_ChristmasActivityData, client,
                                      [](const ChristmasActivityData& activity) {
                                          // Stored first, then given states, then announced, so
                                          // listeners of `looked` read finished states.
                                          Instance()->ChristmasRecvData = activity;
                                          Instance()->ResolveServerData();
                                          Instance()->looked();
                                      });
}

// The state of each reward

using OfDay = ChristmasActivityData::EveryDayLoginLog;
using Total = ChristmasActivityData::TotalLoginLog;

// Finds the first entry whose given member equals the number, or null. The pointer is const when
// the list is, which lets the const getters and the updating code share it.
template <class Logs, class Log>
static auto* find(Logs& logs, int Log::*member, int number) {
    const auto found = std::ranges::find(logs, number, member);
    return found == logs.end() ? nullptr : &*found;
}

const OfDay* ChristmasLogin::GetEveryDayLog(int day) const {
    return ChristmasRecvData ? find(ChristmasRecvData->everyDayLoginLog, &OfDay::diffDays, day) : nullptr;
}
const Total* ChristmasLogin::GetTotalLoginLog(int total) const {
    return ChristmasRecvData ? find(ChristmasRecvData->totalLoginLog, &Total::totalDays, total) : nullptr;
}

void ChristmasLogin::ResolveServerData() {
    // A player implies that ChristmasRecvData is set, so the loops below may dereference it.
    if (!player()) return;
    // On day 3, the unclaimed boxes of days 2 and 4 are UnableGet and that of day 3 is CanGet. A
    // claimed box is Geted on whatever day.
    for (OfDay& day : ChristmasRecvData->everyDayLoginLog)
        day.clientGetState = day.receive == 1 ? Geted : day.diffDays == player()->diffDays ? CanGet : UnableGet;
    for (Total& total : ChristmasRecvData->totalLoginLog) {
        // A reward for 5 days is UnableGet at a loginCount of 4 and CanGet from 5 on. Missed days
        // do not matter here, since the login count decides and not today's number.
        if (total.receive == 0) total.clientGetState = player()->loginCount < total.totalDays ? UnableGet : CanGet;
        if (total.receive == 1) total.clientGetState = Geted;
    }
}

bool ChristmasLogin::CheckIsHaveReward() {
    if (!player()) return false;
    // The search for CanGet below reads these states, so they must be up to date.
    ResolveServerData();
    const auto isLeft = [this](const ChristmasTotleAwardConfig& reward) {
        const Total* log = GetTotalLoginLog(reward.total);
        // Goes by the configured rewards, because the server may have sent no log for one; a
        // missing log counts as unclaimed.
        return (!log || log->receive == 0) && player()->loginCount >= reward.total;
    };
    return find(ChristmasRecvData->everyDayLoginLog, &OfDay::clientGetState, CanGet) ||
           std::ranges::any_of(mTotalLoginAwardConfig, isLeft);
}

// Claims

namespace {
void pay(const GetRewardReturnDataClass& gift) {
    enum Kind { coins = 1, diamonds, hero };
    // A hero has no amount, so this returns before the payment and the refresh of the coin and
    // diamond display.
    if (gift.type == hero) return profile().setUnlockSkinId(gift.heroId, true);
    // A negative count pays nothing instead of taking something away.
    const int paid = std::max(gift.count, 0);
    if (gift.type == coins) profile().receiveCoins(paid);
    if (gift.type == diamonds) profile().receiveDiamonds(paid);
    EventDispatcher::shared().InvokeEvent(eEventRefreshHomeGlodAndDiamond);
}

/// The claimed reward is marked as received, even if the list in the answer is empty.
template <class Log>
void takeList(std::vector<Log>& held, const std::vector<Log>& told, int Log::*number, int claimed) {
    // Replaced before the search, so that the mark lands on the entry that is kept.
    // ResolveServerData then turns it into Geted.
    if (!told.empty()) held = told;
    if (Log* log = find(held, number, claimed)) log->receive = 1;
    ChristmasLogin::Instance()->ResolveServerData();
}

void takeDay(const GetRewardReturnDataClass& gift) {
    // Paid before the check, so the player gets the gift even if end() has dropped the progress
    // while the claim was under way.
    pay(gift);
    if (auto& held = ChristmasLogin::Instance()->ChristmasRecvData)
        takeList(held->everyDayLoginLog, gift.everyDayLoginLog, &OfDay::diffDays, gift.optype);
}
void takeTotal(const GetRewardReturnDataClass& gift) {
    pay(gift);
    if (auto& held = ChristmasLogin::Instance()->ChristmasRecvData)
        takeList(held->totalLoginLog, gift.totalLoginLog, &Total::totalDays, gift.optype);
    // claimTotal raises no event itself, so the update is announced here. For a day's box,
    // claimToday does it after dayClaimed.
    EventDispatcher::shared().InvokeEvent(eEventChristmasUpdate);
}
}  // namespace

void ChristmasLogin::claimDay() {
    // claimToday dereferences player(), so it must not start without one.
    if (!isClaimingDay_ && player()) run(claimToday());
}

Routine ChristmasLogin::claimToday() {
    struct Claim {
        int userId = Player::shared().id, opType = 0;
        std::string hardId = DeviceHelper::getDeviceId();
        int channelId = NetForNotice::GetChannel(), type = 0;
        WIRE(userId, opType, hardId, channelId, type)
    };
    Claim today;
    today.opType = player()->diffDays;
    isClaimingDay_ = true;
    const Gift gift =
        co_await claim<GetRewardReturnDataClass>(NetConfig::HttpTaskType_ChristmasActivityGetReward, today, takeDay);
    // Cleared before the signal, so a listener of dayClaimed sees that the claim is finished and
    // can start another.
    isClaimingDay_ = false;
    dayClaimed(gift);
    EventDispatcher::shared().InvokeEvent(eEventChristmasUpdate);
}

Later<ChristmasLogin::Gift> ChristmasLogin::claimTotal(int total) {
    struct Claim {
        int userId = Player::shared().id, opType = 0, channelId = NetForNotice::GetChannel();
        std::string hardId = DeviceHelper::getDeviceId();
        // Tells this claim from that of a day's box, which uses the same task type. claimTotal(5)
        // sends opType 5 with type 1; the box of day 3 sends opType 3 with type 0.
        int type = 1;
        WIRE(userId, opType, channelId, hardId, type)
    };
    Claim reward;
    reward.opType = total;
    return claim<GetRewardReturnDataClass>(NetConfig::HttpTaskType_ChristmasActivityGetReward, reward, takeTotal);
}

// From the profile sync

namespace {
struct ChristmasSaleActive {
    int saleActiveOpen = 0;
    std::optional<record::InText<std::vector<ChristmasDayAwardConfig>>> everyDayLoginAwardConfig;
    std::optional<record::InText<std::vector<ChristmasTotleAwardConfig>>> totalLoginAwardConfig;
    // Optional, so that a missing time can be told from an empty one.
    std::optional<std::string> activeResourceStartTime, activeResourceEndTime;
    WIRE(saleActiveOpen, everyDayLoginAwardConfig, totalLoginAwardConfig, activeResourceStartTime,
         activeResourceEndTime)
};
struct Sale {
    std::optional<record::InParts<ChristmasSaleActive>> saleActive;
    WIRE(saleActive)
};

/// Each sync resets `mSaleActiveOpen`. Only the lobby's button opens the panel. A server that does not mention
/// Christmas, or says that it is not open, has ended it.
void takeSale(const Sale& reply) {
    ActivityConstant::shared().mSaleActiveOpen = false;
    ChristmasLogin& login = *ChristmasLogin::Instance();
    if (!reply.saleActive || reply.saleActive->value.saleActiveOpen != 1) {
        // Empty lists are enough to make isKnown() false. The progress and today_ stay as they
        // are.
        login.mEveryDayLoginAwardConfig.clear();
        login.mTotalLoginAwardConfig.clear();
        return;
    }
    const ChristmasSaleActive& told = reply.saleActive->value;
    take(login.mEveryDayLoginAwardConfig, told.everyDayLoginAwardConfig);
    take(login.mTotalLoginAwardConfig, told.totalLoginAwardConfig);
    take(login.mChristmasActivityStartTime, told.activeResourceStartTime);
    take(login.mChristmasActivityEndTime, told.activeResourceEndTime);
    // Must come last, because keepUp judges by the lists taken above, and empties them again if
    // the activity is over.
    login.keepUp();
}
const AtSync sale{SyncStep::activities, takeSale};
}  // namespace
