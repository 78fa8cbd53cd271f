#include "game/match/end/OwedMatches.h"

#include <fmt/core.h>

#include <algorithm>

#include "engine/store/Store.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Settings.h"
#include "game/core/SingletonMade.h"
#include "game/core/Utils.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/Rewards.h"
#include "game/data/Unheard.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/data/sync/Patience.h"
#include "game/match/end/DayLimit.h"
#include "game/match/end/Scorebook.h"
#include "game/net/online/Identity.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqTK.h"

template class Singleton<OwedMatches>;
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

}  // namespace

struct BattleResultData : MatchPoints {
    int coin = 0;                  // all that the player has now
    int dayNum = 0, dayLimit = 0;  // today's matches
    int changeProcess = 0;         // beasts that the server has counted
    int roomId = -1, userId = 0;
    WIRE(coin, dayNum, dayLimit, activityId, changeScore, scoreLimit, finalScore, changeProcess, roomId, userId)

    /// An answer for another room or player is not used.
    bool onRead() const {
        return Player::shared().isMeant(userId) && (roomId <= 0 || OwedMatches::Instance()->isAwaited(roomId));
    }
};

struct BattleRoyaleGiftData : MatchPoints {
    int isHave = 0, gold = 0;
    std::string session;
    WIRE(isHave, gold, session, changeScore, scoreLimit, finalScore, activityId)
};

void OwedMatches::onStart() {
    owed_ = record::decode<std::vector<PlayedMatch>>(saved().getOwedMatches()).value_or(std::vector<PlayedMatch>());
    if (game().part<Store>().isBehind()) {
        for (PlayedMatch& match : owed_) match.isAsked = true;
        save();
    }
    if (!Settings::shared().isOn("server")) payHere();
    AccountSync::Instance()->ended.add(*this, &OwedMatches::afterSync);
    every(1, 1, &OwedMatches::goOn);
    Unheard::Instance()->found.add(*this, &OwedMatches::takeFound);
    Rewards::Instance()->asking.add(*this, [this](int type) {
        if (type != NetConfig::HttpTaskType_BattleResult && type != NetConfig::HttpTaskType_BattleRoyaleGiftInfo)
            return;
        owed_.front().isAsked = true;
        save();
    });
}

void OwedMatches::payHere() {
    for (const PlayedMatch& match : std::exchange(owed_, {})) {
        profile().addCoin(match.coinNum);
        Scorebook::shared().notePaid(match.number, {.coins = match.coinNum});
    }
    save();
}

void OwedMatches::save() const {
    std::vector<PlayedMatch> all = owed_;
    if (last) all.push_back(*last);
    saved().setOwedMatches(record::encode(all));
}

void OwedMatches::reportLast() {
    if (!last) return;
    last->addProcess = MatchPoints::takeBeasts();
    add(*std::exchange(last, std::nullopt));
}

void OwedMatches::add(const PlayedMatch& match) {
    owed_.push_back(match);
    save();
}

bool OwedMatches::isAwaited(int room) const {
    return !owed_.empty() && (owed_.front().roomId <= 0 || owed_.front().roomId == room);
}

bool OwedMatches::isOwed(int room) const { return std::ranges::find(owed_, room, &PlayedMatch::roomId) != owed_.end(); }

// The player waits

/// A report is on its way, or the sync that tells what became of it.
bool OwedMatches::isAsking() const {
    return !telling_.expired() || syncState() == SynchronizedIng ||
           (syncState() == SynchronizedFinish && owed_.front().isAsked);
}

Routine OwedMatches::untilPaid(float longest) {
    if (!DeviceHelper::isNetworkReady()) co_return;
    if (syncState() == NoSynchronized) {
        AccountSync::trace("0btend");
        AccountSync::Instance()->checkAccountSync();
    }
    isWaitedFor_ = true;
    run(tell());
    const double due = game().time() + longest;
    while (!owed_.empty() && game().time() < due && isAsking()) co_await nextFrame();
}

// The reports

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

/// Goes on as long as the server answers. While a sync runs, or after a failure, this does nothing: `goOn` calls it
/// again.
Routine OwedMatches::tell() {
    if (syncState() != SynchronizedFinish || !telling_.expired()) co_return;
    if (!std::exchange(isWaitedFor_, false) && !Patience::isBack()) co_return;
    const auto telling = std::make_shared<const char>();
    telling_ = telling;
    while (!owed_.empty()) {
        const PlayedMatch match = owed_.front();
        if (match.isAsked) co_return AccountSync::Instance()->syncUserData();
        askedOn_ = DayLimit::Instance()->day();
        ReplyHead reply;
        if (match.place)
            reply = co_await askForReward(match, &takeReward);
        else
            reply = co_await uploadBattleResult(match, &takeResult);
        // The sync that now follows tells what was paid.
        if (!reply.isAnswered() || (reply.code == 0 && Rewards::saysNothing(reply.text))) co_return;
        confirm();
        if (reply.code != 0)
            Utils::saveLog(fmt::format("battle_log{} code is {}", KqTK::nameOfMode(match.pairType), reply.code));
    }
}

void OwedMatches::goOn() {
    if (!owed_.empty()) run(tell());
}

/// The server has settled what it was asked last. A battle royale is still to be reported after its reward.
void OwedMatches::confirm() {
    PlayedMatch& match = owed_.front();
    const bool isOver = !match.place;
    match.place.reset();
    match.coinNum = 0;
    match.isAsked = false;
    if (isOver) owed_.erase(owed_.begin());
    save();
}

/// Coins that the server had paid unheard are those of the match that it was asked for last. Only after a loss of the
/// store may there be several.
void OwedMatches::takeFound(int coins) {
    while (coins > 0 && !owed_.empty() && owed_.front().isAsked) {
        notePaid({.coins = coins});
        coins -= owed_.front().coinNum;
        confirm();
    }
}

/// What the sync has not found was not paid, and is reported again. A match that was worth nothing leaves no trace, and
/// is taken as reported: usually it is the answer that gets lost, not the request.
void OwedMatches::afterSync() {
    if (syncState() != SynchronizedFinish) return;
    while (!owed_.empty() && std::exchange(owed_.front().isAsked, false) && owed_.front().coinNum == 0) confirm();
    save();
    goOn();
}

// The answers

void OwedMatches::notePaid(const Paid& what) const { Scorebook::shared().notePaid(owed_.front().number, what); }

void OwedMatches::takeResult(const BattleResultData& reply) {
    const OwedMatches& matches = *Instance();
    const int before = profile().CoinNum();
    const int gained = reply.coin > 0 ? profile().takeCoins(reply.coin) : 0;
    if (reply.dayLimit > 0) DayLimit::Instance()->take({reply.dayLimit, reply.dayNum}, matches.askedOn_);
    Utils::saveLog(fmt::format(
        "battle_log{} code is 0, user coin is {}, reward coin is {}, new user coin is {}, today total reward is {}, "
        "daylimit is {}",
        KqTK::nameOfMode(matches.owed_.front().pairType), before, gained, reply.coin, reply.dayNum, reply.dayLimit));
    MatchPoints points;
    points.takePoints(reply);
    const Outcome& match = Outcome::last();
    const bool wasRewarded = match.paid && ModeRules::of(match.plan.mode).hasOneLife;  // for its place
    if (!wasRewarded)
        matches.notePaid({.coins = std::max(gained, 0), .beasts = reply.changeProcess, .festival = points});
}

/// The coins must not be added here: the server's next total includes them.
void OwedMatches::takeReward(const BattleRoyaleGiftData& reply) {
    const OwedMatches& matches = *Instance();
    DayLimit& today = *DayLimit::Instance();
    if (matches.askedOn_ == today.day()) today.TodayTotalReward += reply.gold;
    profile().receiveCoins(reply.gold);
    MatchPoints points;
    if (KqDebug::shared().TEST_BATTALE_SCORE)
        points = {.activityId = 1, .changeScore = 666, .finalScore = 444};  // no festival needs to run
    else
        points.takePoints(reply);
    matches.notePaid({.coins = reply.gold, .festival = points, .session = reply.session});
}
