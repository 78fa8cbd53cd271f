#include "game/match/end/Settlement.h"

#include <fmt/core.h>

#include "game/arena/GuideManager.h"
#include "game/core/GameValues.h"
#include "game/core/ModeRules.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/Utils.h"
#include "game/data/AccountSync.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/hero/LevelManager.h"
#include "game/match/WaitingSign.h"
#include "game/match/panels/GiftBoxPanelManager.h"
#include "game/net/Ask.h"
#include "game/net/NetDataCache.h"
#include "game/net/online/Identity.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/UIManager.h"

template class Singleton<Settlement>;

namespace {

constexpr float longest = Settlement::longestWait;

bool isOnline() { return GameValues::Instance()->OnNet; }

/// A match that is over, as the server hears of it (37).
struct BattleResultUploadData {
    int userId = 0, roomId = 0, online = 2, coinNum = 0;
    std::string log;
    int score = 0, pairType = 0, addProcess = 0;
    WIRE(userId, roomId, online, coinNum, log, score, pairType, addProcess)
};

struct BattleResultData : MatchPoints {
    int coin = 0;                  // all that the player has now
    int dayNum = 0, dayLimit = 0;  // of today's matches
    int changeProcess = 0;         // beasts that counted
    WIRE(coin, dayNum, dayLimit, activityId, changeScore, scoreLimit, finalScore, changeProcess)
};

/// Also when it comes after the result was shown.
void takeResult(const BattleResultData& reply) {
    Settlement& match = *Settlement::Instance();
    const int before = profile().CoinNum();
    match.GetReward = true;
    NativeDataManager::Instance()->setSentCoins(0);
    if (reply.coin > 0) profile().takeCoins(reply.coin);
    match.RewardCoin = std::max(profile().CoinNum() - before, 0);
    match.TodayTotalReward = reply.dayNum;
    match.RewardMax = reply.dayLimit;
    if (reply.dayNum >= reply.dayLimit) match.OverLimit = true;
    match.nianShouScore = reply.changeProcess;
    match.takePoints(reply);
    Utils::saveLog(fmt::format(
        "battle_log code is 0, user coin is {}, reward coin is {}, new user coin is {}, today total reward is {}, "
        "daylimit is {}",
        before, match.RewardCoin, reply.coin, reply.dayNum, reply.dayLimit));
}

/// Until the account sync that runs is over.
class Synced final : public Wait {
public:
    bool isOver() override {
        return AccountSync::Instance()->getUserSynchroizedType() != SynchronizedIng || Game::current().time() >= due_;
    }

private:
    double due_ = Game::current().time() + longest;
};

/// Until the player has taken what is in the gift box.
class Taken final : public Wait {
public:
    explicit Taken(GiftBoxPanelManager& box) : box_(box) {}
    bool isOver() override { return !box_ || box_->isTaken(); }

private:
    Ref<GiftBoxPanelManager> box_;
};

}  // namespace

static NativeDataManager& saved() { return *NativeDataManager::Instance(); }
static void addOwed(int coins) { saved().setOwedCoins(saved().getOwedCoins() + coins); }

static void takeDay(const GameLimitData& day) {
    Settlement& match = *Settlement::Instance();
    match.RewardMax = day.coinLimit;
    match.TodayTotalReward = day.coinDayNum;
    match.OverLimit = day.upperLimit;
}

Later<Answer<GameLimitData>> Settlement::askForDay() {
    return ask<GameLimitData>(NetConfig::HttpTaskType_Limit_OVER, OfPlayer(), &takeDay);
}

/// From now on only the coins of the day tell whether they have arrived.
void Settlement::send(int& coins) const {
    constexpr int unknown = -1;
    saved().setDayBeforeSent(RewardMax > 0 ? TodayTotalReward : unknown);
    saved().setSentCoins(coins);
    addOwed(-std::exchange(coins, 0));
}

void Settlement::onStart() {
    late_ = saved().getOwedCoins();
    unsure_ = saved().getSentCoins();
    AccountSync::Instance()->ended.add(*this, [this] { run(payLate()); });
}

Routine Settlement::payLate() {
    if (AccountSync::Instance()->getUserSynchroizedType() != SynchronizedFinish) co_return;
    if (const int coins = std::exchange(unsure_, 0)) {
        const int before = saved().getDayBeforeSent();
        const auto day = co_await askForDay();
        if (!day) {
            unsure_ = coins;
            co_return;
        }
        const bool isLost = day->coinDayNum == before;
        saved().setSentCoins(0);
        addOwed(isLost ? coins : 0);
        late_ += isLost ? coins : 0;
    }
    if (late_ <= 0) co_return;
    BattleResultUploadData result;
    result.userId = profile().UserId();
    result.roomId = -1;
    result.pairType = eOneUnlimited;
    result.coinNum = late_;
    send(late_);
    ask<BattleResultData>(NetConfig::HttpTaskType_BattleResult, result, &takeResult);
}

bool Settlement::hasBox() const {
    const bool isOverLimit = TodayTotalReward != 0 && TodayTotalReward >= RewardMax;
    return !isOverLimit && DeviceHelper::isNetworkReady() && !ModeRules::now().hasOneLife &&
           !ModeRules::now().isRanked && saved().GetGiftBoxCountsDay() > 0;
}

void Settlement::owe() {
    if (isOnline() || !hasBox()) return;
    addOwed(-owed_);
    addOwed(owed_ = worthAtHome());
}

Routine Settlement::BattleEnd() {
    if (TodayTotalReward != 0 && TodayTotalReward >= RewardMax) {
        co_await RealBattleEnd(0);
    } else if (!DeviceHelper::isNetworkReady()) {
        GetReward = false;
    } else if (ModeRules::now().hasOneLife || ModeRules::now().isRanked) {
        co_await RealBattleEnd(GetAnyTypeCoinReward());  // the server pays for these
    } else if (hasBox()) {
        const Ref<GiftBoxPanelManager> box = UIManager::open<GiftBoxPanelManager>(UI_GIFT_BOX);
        if (!box) co_return;
        owe();
        co_await Taken(*box);
        co_await RealBattleEnd(box ? box->finalReward : GetAnyTypeCoinReward());
        if (box) UIManager::close(*box);
    }
    watchTheVideo = false;
}

Routine Settlement::RealBattleEnd(int finalReward) {
    GetReward = false;
    if (!DeviceHelper::isNetworkReady()) co_return;
    if (AccountSync::Instance()->getUserSynchroizedType() == NoSynchronized) {
        AccountSync::trace("0btend");
        AccountSync::Instance()->checkAccountSync();
        co_await Synced();
    }
    co_await uploadBattleResult(finalReward);
}

Routine Settlement::uploadBattleResult(int finalCoinReward) {
    if (std::exchange(m_bUploadBattleResult_, true)) co_return;
    BattleResultUploadData result;
    result.userId = profile().UserId();
    result.roomId = RoomId;
    result.pairType = ModeRules::now().mode;
    result.log = std::exchange(Identity::now().loginLogStr, {});
    result.coinNum = finalCoinReward;
    if (!isOnline()) result.coinNum = worthAtHome();
    result.score = GiftBoxPanelManager::getActiveScore();
    result.addProcess = takeBeasts();
    send(owed_);
    auto reply = ask<BattleResultData>(NetConfig::HttpTaskType_BattleResult, result, &takeResult);
    waitAtMost(longest, *this, reply);
    const WaitingSign sign;
    const auto answer = co_await reply;
    if (answer || !answer.isAnswered()) co_return;

    constexpr int unknownUser = 203;
    Utils::saveLog("battle_log code is " + std::to_string(answer.code));
    if (answer.code == unknownUser && DeviceHelper::isNetworkReady() &&
        AccountSync::Instance()->getUserSynchroizedType() == NoSynchronized)
        profile().setUserId(-1);
}

void Settlement::resetReward() {
    RewardCoin = nianShouScore = 0;
    takePoints({});
    GetReward = m_bUploadBattleResult_ = false;
    owed_ = 0;  // what no server could be told of waits for the next start
    RoomId = -1;
}

// Coins

int Settlement::worthAtHome() {
    constexpr int ofTutorial = 20;
    const bool isGuided = GuideManager::Instance()->guideStep == StepFourth;
    int coins = isGuided ? ofTutorial : getPublicLevelReward(LevelManager::Instance()->getLevel(), eOneUnlimited);
    coins *= NewPlayerCard::Instance()->getCoinMultipleOfActive();
    return Instance()->watchTheVideo ? coins * profile().videoGetCoinMultiple : coins;
}

int Settlement::getPublicLevelReward(int level, EModeType type) {
    constexpr int slower = 12;  // from this level on a level brings less
    if (level < 0) return 0;
    if (isOnline() && !ModeRules::of(type).isTimed) return level < slower ? 4 * level - 4 : 3 * level + 7;
    return level < slower ? 3 * level - 3 : 2 * level + 8;
}

/// The first five of a timed room get more than the others.
int Settlement::getLimitReward() {
    constexpr std::array coins{80, 60, 40, 30, 20};
    constexpr int forTheOthers = 10;
    const int rank = NetDataCache::Instance()->getOwnRank().rank;
    return rank >= 1 && rank <= std::ssize(coins) ? coins[static_cast<std::size_t>(rank - 1)] : forTheOthers;
}

int Settlement::GetAnyTypeCoinReward() const {
    const ModeRules& mode = ModeRules::now();
    const int base = mode.ranksKills   ? getLimitReward()
                     : mode.paysLevels ? getPublicLevelReward(LevelManager::Instance()->getLevel(), mode.mode)
                                       : 0;
    return base * NewPlayerCard::Instance()->getCoinMultipleOfActive();
}

int Settlement::capped(int coins) const {
    return TodayTotalReward == 0 ? coins : std::min(coins, RewardMax - TodayTotalReward);
}
