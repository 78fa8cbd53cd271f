#include "game/match/end/Settlement.h"

#include <fmt/core.h>

#include <algorithm>

#include "game/arena/GuideManager.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Settings.h"
#include "game/core/SingletonMade.h"
#include "game/core/Utils.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/data/sync/AccountSync.h"
#include "game/hero/LevelManager.h"
#include "game/match/WaitingSign.h"
#include "game/match/end/GameOverGiftManager.h"
#include "game/match/panels/GiftBoxPanelManager.h"
#include "game/net/online/Identity.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/Royale.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqTK.h"
#include "game/ui/UIManager.h"

template class Singleton<Settlement>;

static NativeDataManager& saved() { return *NativeDataManager::Instance(); }
static bool isOnline() { return GameValues::Instance()->OnNet; }
static UserSynchroizedType syncState() { return AccountSync::Instance()->getUserSynchroizedType(); }

namespace {

/// The report to the server about a match that is over (37).
struct BattleResultUploadData {
    int userId = 0, roomId = 0, online = 2, coinNum = 0;
    std::string log;
    int score = 0, pairType = 0, addProcess = 0;
    WIRE(userId, roomId, online, coinNum, log, score, pairType, addProcess)
};

/// Waits until the player has taken what is in the gift box.
class Taken final : public Wait {
public:
    explicit Taken(GiftBoxPanelManager& box) : box_(box) {}
    bool isOver() override { return !box_ || box_->isTaken(); }

private:
    Ref<GiftBoxPanelManager> box_;
};

}  // namespace

struct BattleResultData : MatchPoints {
    int coin = 0;                  // all that the player has now
    int dayNum = 0, dayLimit = 0;  // today's matches
    int changeProcess = 0;         // beasts that the server has counted
    WIRE(coin, dayNum, dayLimit, activityId, changeScore, scoreLimit, finalScore, changeProcess)
};

/// Waits until the last match is settled, by the server's answer or by the sync that follows a lost one. Ends early
/// when no request is running, and in any case after `longestWait`.
class Settlement::Answered final : public Wait {
public:
    bool isOver() override {
        const Settlement& match = *Instance();
        const bool isSyncing =
            syncState() == SynchronizedIng || (syncState() == SynchronizedFinish && profile().isMoneyDoubted());
        const bool isAsked = !match.telling_.expired() || isSyncing;
        return !match.isDue() || !isAsked || Game::current().time() >= due_;
    }

private:
    double due_ = Game::current().time() + longestWait;
};

// The day

static void takeDay(const GameLimitData& day) {
    Settlement& match = *Settlement::Instance();
    match.RewardMax = day.coinLimit;
    match.TodayTotalReward = day.coinDayNum;
    match.OverLimit = day.upperLimit;
}

Later<Answer<GameLimitData>> Settlement::askForDay() {
    return ask<GameLimitData>(NetConfig::HttpTaskType_Limit_OVER, OfPlayer(), &takeDay);
}

// The end of a match

bool Settlement::hasBox() const {
    const ModeRules& mode = ModeRules::now();
    return !isOverLimit() && DeviceHelper::isNetworkReady() && !mode.hasOneLife && !mode.isRanked &&
           saved().GetGiftBoxCountsDay() > 0;
}

/// In some modes the server pays without a box. A match is also reported when the day's limit is reached, since it
/// still earns points.
bool Settlement::isPaid() const {
    const ModeRules& mode = ModeRules::now();
    return hasBox() || (DeviceHelper::isNetworkReady() && (isOverLimit() || mode.hasOneLife || mode.isRanked));
}

void Settlement::owe() {
    if (last_ == Last::told || (last_ == Last::none && !isPaid())) return;
    if (std::exchange(last_, Last::atBox) == Last::none)
        owed_.push_back({.roomId = RoomId,
                         .pairType = ModeRules::now().mode,
                         .score = GiftBoxPanelManager::getActiveScore(),
                         .addProcess = takeBeasts()});
    owed_.back().coinNum = worth();
    write();
}

bool Settlement::paysItself() { return !isOnline() && !Settings::shared().isOn("server"); }

Routine Settlement::BattleEnd() {
    GetReward = false;
    if (paysItself() && std::exchange(last_, Last::told) == Last::none) {
        RewardCoin = worth();
        profile().addCoin(RewardCoin);
        came();
        co_return;
    }
    owe();
    const Ref<GiftBoxPanelManager> box =
        last_ == Last::atBox && hasBox() ? UIManager::open<GiftBoxPanelManager>(UI_GIFT_BOX) : nullptr;
    if (box) co_await Taken(*box);
    if (std::exchange(last_, Last::told) == Last::atBox && DeviceHelper::isNetworkReady()) {
        const WaitingSign sign;
        if (syncState() == NoSynchronized) {
            AccountSync::trace("0btend");
            AccountSync::Instance()->checkAccountSync();
        }
        run(tell());
        co_await Answered();
    }
    if (box) UIManager::close(*box);
    watchTheVideo = false;
}

void Settlement::resetReward() {
    RewardCoin = nianShouScore = 0;
    takePoints({});
    GetReward = false;
    last_ = Last::none;
    RoomId = -1;
}

// Matches that the server has not confirmed

void Settlement::onStart() {
    owed_ = record::decode<std::vector<PlayedMatch>>(saved().getOwedMatches()).value_or(std::vector<PlayedMatch>());
    AccountSync::Instance()->ended.add(*this, &Settlement::afterSync);
    Rewards::Instance()->asking.add(*this, [this](int type) {
        if (type != NetConfig::HttpTaskType_BattleResult) return;
        owed_.front().isAsked = true;
        write();
    });
}

void Settlement::write() const { saved().setOwedMatches(record::encode(owed_)); }

/// Reports them one after the other, as long as the server answers. While a sync runs this does nothing: `afterSync`
/// calls it again.
Routine Settlement::tell() {
    if (syncState() != SynchronizedFinish || !telling_.expired()) co_return;
    const auto telling = std::make_shared<const char>();
    telling_ = telling;
    while (isDue()) {
        const PlayedMatch match = owed_.front();
        if (match.isAsked) co_return AccountSync::Instance()->syncUserData();
        BattleResultUploadData result;
        result.userId = profile().UserId();
        result.roomId = match.roomId;
        result.log = std::exchange(Identity::now().loginLogStr, {});
        result.coinNum = match.coinNum;
        if (KqDebug::shared().TEST_NEW_HERO_LOGIC_1220) {
            result.pairType = match.pairType;
            result.score = match.score;
            result.addProcess = match.addProcess;
        }
        const auto answer = co_await claim<BattleResultData>(NetConfig::HttpTaskType_BattleResult, result, &takeResult,
                                                             ClaimKind::earned);
        if (!answer.isAnswered()) co_return;
        owed_.erase(owed_.begin());
        write();
        if (!answer)
            Utils::saveLog(fmt::format("battle_log{} code is {}", KqTK::nameOfMode(match.pairType), answer.code));
    }
}

void Settlement::testUploadBattleResult() {
    constexpr int worth = 20;
    const PlayedMatch test{.roomId = RoomId, .coinNum = isOnline() ? 0 : worth, .score = worth};
    owed_.insert(last_ == Last::atBox ? std::prev(owed_.end()) : owed_.end(), test);  // a match at its box stays last
    write();
    run(tell());
}

/// The first match may have been paid by an answer that was lost; then the sync has found its coins. A match that was
/// worth nothing leaves no such trace, and is taken as reported: usually it is the answer that gets lost, not the
/// request.
void Settlement::afterSync() {
    if (syncState() != SynchronizedFinish) return;
    if (isDue() && std::exchange(owed_.front().isAsked, false)) {
        const int found = profile().foundCoins();
        if (isLastDue()) {
            RewardCoin = std::max(found, 0);
            came();
        }
        if (found > 0 || owed_.front().coinNum == 0) owed_.erase(owed_.begin());
        write();
    }
    run(tell());
}

/// Called even if the answer comes after the result was shown.
void Settlement::takeResult(const BattleResultData& reply) {
    Settlement& match = *Instance();
    const int before = profile().CoinNum();
    const int gained = reply.coin > 0 ? profile().takeCoins(reply.coin) : 0;
    match.TodayTotalReward = reply.dayNum;
    match.RewardMax = reply.dayLimit;
    if (reply.dayNum >= reply.dayLimit) match.OverLimit = true;
    Utils::saveLog(fmt::format(
        "battle_log{} code is 0, user coin is {}, reward coin is {}, new user coin is {}, today total reward is {}, "
        "daylimit is {}",
        KqTK::nameOfMode(match.owed_.front().pairType), before, gained, reply.coin, reply.dayNum, reply.dayLimit));
    if (!match.isLastDue()) return MatchPoints().takePoints(reply);  // it was an earlier match
    match.GetReward = true;
    match.RewardCoin = std::max(gained, 0);
    match.nianShouScore = reply.changeProcess;
    match.takePoints(reply);
    match.came();
}

// Coins

/// The coins of a match are multiplied by the player's card and by the skill "Piggy Bank".
static int multiplied(int coins) {
    const int byCard = coins * NewPlayerCard::Instance()->getCoinMultipleOfActive();
    return static_cast<int>(static_cast<float>(byCard) * GameValues::Instance()->coinRatio);
}

int Settlement::worth() const {
    if (!isOnline()) return worthAtHome();
    return std::max(capped(GetAnyTypeCoinReward() * (watchTheVideo ? profile().videoGetCoinMultiple : 1)), 0);
}

int Settlement::worthAtHome() {
    constexpr int ofTutorial = 20;
    const bool isGuided = GuideManager::Instance()->guideStep == StepFourth;
    const int coins =
        multiplied(isGuided ? ofTutorial : getPublicLevelReward(LevelManager::Instance()->getLevel(), eOneUnlimited));
    return Instance()->watchTheVideo ? coins * profile().videoGetCoinMultiple : coins;
}

int Settlement::getPublicLevelReward(int level, EModeType type) {
    constexpr int slower = 12;  // from this level on each level adds less
    if (level < 0) return 0;
    if (isOnline() && !ModeRules::of(type).isTimed) return level < slower ? 4 * level - 4 : 3 * level + 7;
    return level < slower ? 3 * level - 3 : 2 * level + 8;
}

int Settlement::getBattleRoyaleReward() {
    constexpr std::array coins{60, 50, 40, 35, 30, 25, 20, 15, 10, 5, 0, 0};
    const int place = std::clamp<int>(Royale::now().EscapeRank, 1, static_cast<int>(coins.size()));
    return coins[static_cast<std::size_t>(place) - 1];
}

int Settlement::GetAnyTypeCoinReward() const {
    const ModeRules& mode = ModeRules::now();
    const int base = mode.paysLevels ? getPublicLevelReward(LevelManager::Instance()->getLevel(), mode.mode)
                                     : Earnings::coins(Outcome::last());
    return multiplied(base);
}

int Settlement::capped(int coins) const {
    return TodayTotalReward == 0 ? coins : std::min(coins, RewardMax - TodayTotalReward);
}
