#include "game/match/end/Settlement.h"

#include <fmt/core.h>

#include <algorithm>

#include "engine/store/Store.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Settings.h"
#include "game/core/SingletonMade.h"
#include "game/core/Utils.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/Rewards.h"
#include "game/data/Unheard.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/data/sync/AccountSync.h"
#include "game/data/sync/Patience.h"
#include "game/match/end/Books.h"
#include "game/match/end/DayLimit.h"
#include "game/match/panels/GiftBoxPanelManager.h"
#include "game/net/online/Identity.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqTK.h"
#include "game/ui/UIManager.h"
#include "game/ui/WaitingSign.h"

template class Singleton<Settlement>;

static NativeDataManager& saved() { return *NativeDataManager::Instance(); }
static const ModeRules& mode() { return ModeRules::of(Outcome::last().plan.mode); }
static UserSynchroizedType syncState() { return AccountSync::Instance()->getUserSynchroizedType(); }

namespace {

/// The report to the server about a match that is over (37).
struct BattleResultUploadData {
    int userId = 0, roomId = 0, online = 2, coinNum = 0;
    std::string log;
    int score = 0, pairType = 0, addProcess = 0;
    WIRE(userId, roomId, online, coinNum, log, score, pairType, addProcess)
};

/// Asks for the reward of a place in a battle royale (84), which comes before that report.
struct BattleRoyalePlace {
    int userId = 0, teamId = 0, roomId = 0, rank = 0;
    std::optional<int> pairType, score;
    WIRE(userId, teamId, roomId, rank, pairType, score)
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
    int roomId = -1, userId = 0;
    WIRE(coin, dayNum, dayLimit, activityId, changeScore, scoreLimit, finalScore, changeProcess, roomId, userId)

    /// An answer for another room or player is not used.
    bool onRead() const {
        return Player::shared().isMeant(userId) && (roomId <= 0 || Settlement::Instance()->isAwaited(roomId));
    }
};

struct BattleRoyaleGiftData : MatchPoints {
    int isHave = 0, gold = 0;
    std::string session;
    WIRE(isHave, gold, session, changeScore, scoreLimit, finalScore, activityId)
};

/// Waits until the last match is settled, by the server's answer or by the sync that follows a lost one. Ends early
/// when no request is running, and in any case after `longestWait`.
class Settlement::Answered final : public Wait {
public:
    bool isOver() override {
        const Settlement& match = *Instance();
        if (!match.isDue() || Game::current().time() >= due_) return true;
        const bool isSyncing =
            syncState() == SynchronizedIng || (syncState() == SynchronizedFinish && match.owed_.front().isAsked);
        return match.telling_.expired() && !isSyncing;
    }

private:
    double due_ = Game::current().time() + longestWait;
};

// The end of a match

bool Settlement::hasBox() {
    return !DayLimit::Instance()->isOverLimit() && DeviceHelper::isNetworkReady() && !mode().hasOneLife &&
           !mode().isRanked && saved().GetGiftBoxCountsDay() > 0;
}

/// In some modes the server pays without a box. A match is also reported when the day's limit is reached, since it
/// still earns points.
bool Settlement::isPaid() {
    return mode().hasOneLife ||
           (DeviceHelper::isNetworkReady() && (DayLimit::Instance()->isOverLimit() || mode().isRanked || hasBox()));
}

void Settlement::owe() {
    if (last_ == Last::told || (last_ == Last::none && !isPaid())) return;
    const Outcome& match = Outcome::last();
    if (std::exchange(last_, Last::atBox) == Last::none)
        owed_.push_back({.roomId = RoomId, .pairType = match.plan.mode, .addProcess = MatchPoints::takeBeasts()});
    PlayedMatch& owed = owed_.back();
    owed.score = Earnings::points(match);
    if (mode().hasOneLife) owed.place = match.own.rank;
    owed.coinNum = match.plan.isOnline ? worth() : earned(watchTheVideo);  // the server limits those at home
    write();
}

bool Settlement::paysItself() { return !Outcome::last().plan.isOnline && !Settings::shared().isOn("server"); }

Routine Settlement::BattleEnd() {
    if (paysItself() && std::exchange(last_, Last::told) == Last::none) {
        const int coins = worth();
        profile().addCoin(coins);
        co_return Books::shared().pay({.coins = coins});
    }
    owe();
    const bool isFilled = hasBox() && worth() > 0;  // nobody is promised an empty chest
    const Ref<GiftBoxPanelManager> box =
        last_ == Last::atBox && isFilled ? UIManager::open<GiftBoxPanelManager>(UI_GIFT_BOX) : nullptr;
    if (box) co_await Taken(*box);
    if (std::exchange(last_, Last::told) == Last::atBox && DeviceHelper::isNetworkReady()) {
        const WaitingSign sign;
        if (syncState() == NoSynchronized) {
            AccountSync::trace("0btend");
            AccountSync::Instance()->checkAccountSync();
        }
        isWaitedFor_ = true;
        run(tell());
        co_await Answered();
    }
    if (box) UIManager::close(*box);
    watchTheVideo = false;
}

void Settlement::resetReward() {
    last_ = Last::none;
    RoomId = -1;
}

// Matches that the server has not confirmed

void Settlement::onStart() {
    owed_ = record::decode<std::vector<PlayedMatch>>(saved().getOwedMatches()).value_or(std::vector<PlayedMatch>());
    if (game().part<Store>().isBehind()) {
        for (PlayedMatch& match : owed_) match.isAsked = true;
        write();
    }
    AccountSync::Instance()->ended.add(*this, &Settlement::afterSync);
    every(1, 1, &Settlement::goOn);
    Unheard::Instance()->found.add(*this, &Settlement::takeFound);
    Rewards::Instance()->asking.add(*this, [this](int type) {
        if (type != NetConfig::HttpTaskType_BattleResult && type != NetConfig::HttpTaskType_BattleRoyaleGiftInfo)
            return;
        owed_.front().isAsked = true;
        write();
    });
}

bool Settlement::isAwaited(int room) const {
    return !owed_.empty() && (owed_.front().roomId <= 0 || owed_.front().roomId == room);
}

bool Settlement::isOwed(int room) const { return std::ranges::find(owed_, room, &PlayedMatch::roomId) != owed_.end(); }

void Settlement::write() const { saved().setOwedMatches(record::encode(owed_)); }

/// The server has settled what it was asked last. A battle royale is still to be reported after its reward.
void Settlement::confirm() {
    PlayedMatch& match = owed_.front();
    const bool isOver = !match.place;
    match.place.reset();
    match.coinNum = 0;
    match.isAsked = false;
    if (isOver) owed_.erase(owed_.begin());
    write();
}

static Later<Answer<BattleRoyaleGiftData>> askForReward(const PlayedMatch& match,
                                                        void (*take)(const BattleRoyaleGiftData&)) {
    BattleRoyalePlace place{.userId = profile().UserId(), .roomId = match.roomId, .rank = *match.place};
    if (KqDebug::shared().TEST_NEW_HERO_LOGIC_1220) {
        place.pairType = match.pairType;
        place.score = match.score;
    }
    return claim<BattleRoyaleGiftData>(NetConfig::HttpTaskType_BattleRoyaleGiftInfo, place, take, ClaimKind::earned);
}

static Later<Answer<BattleResultData>> uploadBattleResult(const PlayedMatch& match,
                                                          void (*take)(const BattleResultData&)) {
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
    return claim<BattleResultData>(NetConfig::HttpTaskType_BattleResult, result, take, ClaimKind::earned);
}

/// Reports them one after the other, as long as the server answers. While a sync runs, or after a failure, this does
/// nothing: `goOn` calls it again.
Routine Settlement::tell() {
    if (syncState() != SynchronizedFinish || !telling_.expired()) co_return;
    if (!std::exchange(isWaitedFor_, false) && !Patience::isBack()) co_return;
    const auto telling = std::make_shared<const char>();
    telling_ = telling;
    while (isDue()) {
        const PlayedMatch match = owed_.front();
        if (match.isAsked) co_return AccountSync::Instance()->syncUserData();
        askedOn_ = DayLimit::Instance()->day();
        ReplyHead reply;
        if (match.place) {
            auto answer = askForReward(match, &takeReward);
            reply = co_await answer;
        } else {
            auto answer = uploadBattleResult(match, &takeResult);
            reply = co_await answer;
        }
        // The sync that now follows tells what was paid.
        if (!reply.isAnswered() || (reply.code == 0 && Rewards::saysNothing(reply.text))) co_return;
        confirm();
        if (reply.code != 0)
            Utils::saveLog(fmt::format("battle_log{} code is {}", KqTK::nameOfMode(match.pairType), reply.code));
    }
}

void Settlement::testUploadBattleResult() {
    constexpr int worth = 20;
    const PlayedMatch test{.roomId = RoomId, .coinNum = Outcome::last().plan.isOnline ? 0 : worth, .score = worth};
    owed_.insert(last_ == Last::atBox ? std::prev(owed_.end()) : owed_.end(), test);  // a match at its box stays last
    write();
    isWaitedFor_ = true;
    run(tell());
}

/// Coins that the server had paid unheard are those of the match that it was asked for last. Only after a loss of the
/// store may there be several.
void Settlement::takeFound(int coins) {
    while (coins > 0 && isDue() && owed_.front().isAsked) {
        if (isLastDue()) Books::shared().pay({.coins = coins});
        coins -= owed_.front().coinNum;
        confirm();
    }
}

/// What the sync has not found was not paid, and is reported again. A match that was worth nothing leaves no trace, and
/// is taken as reported: usually it is the answer that gets lost, not the request.
void Settlement::afterSync() {
    if (syncState() != SynchronizedFinish) return;
    while (isDue() && std::exchange(owed_.front().isAsked, false) && owed_.front().coinNum == 0) confirm();
    write();
    goOn();
}

void Settlement::goOn() {
    if (isDue()) run(tell());
}

// Both of these are called even if the answer comes after the result was shown.

void Settlement::takeResult(const BattleResultData& reply) {
    Settlement& match = *Instance();
    const int before = profile().CoinNum();
    const int gained = reply.coin > 0 ? profile().takeCoins(reply.coin) : 0;
    if (reply.dayLimit > 0) DayLimit::Instance()->take({reply.dayLimit, reply.dayNum}, match.askedOn_);
    Utils::saveLog(fmt::format(
        "battle_log{} code is 0, user coin is {}, reward coin is {}, new user coin is {}, today total reward is {}, "
        "daylimit is {}",
        KqTK::nameOfMode(match.owed_.front().pairType), before, gained, reply.coin, reply.dayNum, reply.dayLimit));
    MatchPoints points;
    points.takePoints(reply);
    const bool wasRewarded = Outcome::last().paid && mode().hasOneLife;  // for its place
    if (match.isLastDue() && !wasRewarded)
        Books::shared().pay({.coins = std::max(gained, 0), .beasts = reply.changeProcess, .festival = points});
}

/// The coins must not be added here: the server's next total includes them.
void Settlement::takeReward(const BattleRoyaleGiftData& reply) {
    Settlement& match = *Instance();
    match.ServerRewardSession = reply.session;
    DayLimit& today = *DayLimit::Instance();
    if (match.askedOn_ == today.day()) today.TodayTotalReward += reply.gold;
    profile().receiveCoins(reply.gold);
    MatchPoints points;
    if (KqDebug::shared().TEST_BATTALE_SCORE)
        points = {.activityId = 1, .changeScore = 666, .finalScore = 444};  // no festival needs to run
    else
        points.takePoints(reply);
    if (match.isLastDue()) Books::shared().pay({.coins = reply.gold, .festival = points});
}

void Settlement::SetServerReward(RewardType type, int num) {
    Books::shared().pay(type == Diamond ? Paid{.diamonds = num} : Paid{.coins = num});
}

RewardType Settlement::ServerRewardType() {
    return Outcome::last().paid.value_or(Paid()).diamonds > 0 ? Diamond : Coin;
}

int Settlement::ServerRewardNum() {
    const Paid paid = Outcome::last().paid.value_or(Paid());
    return ServerRewardType() == Diamond ? paid.diamonds : paid.coins;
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
