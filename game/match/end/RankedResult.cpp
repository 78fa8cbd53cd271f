#include "game/match/end/RankedResult.h"

#include "game/core/SingletonMade.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/match/end/Scorebook.h"

template class Singleton<RankedResult>;

/// The totals after the match (95). If `coin` is 0, it is not known.
struct QualifyingSettlement {
    int coin = 0;
    std::optional<int> score;
    WIRE(coin, score)
};

Routine RankedResult::settle() {
    isKnown_ = isLast_ = false;
    match_ = Outcome::last().number;
    paid_ = {.rankedBefore = QualifyingDataManager::Instance()->QualifyingScore()};
    open_ = QualifyingConfig::QualifyingPollingTimes;
    for (int number = 1; number <= QualifyingConfig::QualifyingPollingTimes; ++number) run(ask(number));
    while (!isKnown_ && open_ > 0) co_await nextFrame();
    stopRoutines();
}

/// The first answers may come before the match was counted. A new score tells that it was. A beginner who has lost
/// keeps the score, so there the coins tell it.
Routine RankedResult::ask(int number) {
    constexpr float patience = 5;
    constexpr int lowest = 1;
    co_await seconds(QualifyingConfig::QualifyingSettleIntervals * static_cast<float>(number));
    isLast_ = number == QualifyingConfig::QualifyingPollingTimes;
    auto answer = claim<QualifyingSettlement>(NetConfig::HttpTaskType_Qualifying_Settlement, OfPlayer(), &take,
                                              ClaimKind::earned);
    waitAtMost(patience, *this, answer);
    const auto reply = co_await answer;
    --open_;
    if (!reply || !reply->score) co_return;
    const int score = std::max(*reply->score, lowest);  // as the profile keeps it
    const bool staysThere = !Outcome::last().hasWon() && paid_.rankedBefore == lowest;
    const bool isCounted = staysThere ? paid_.coins > 0 : score != paid_.rankedBefore;
    if (!isCounted && !isLast_) co_return;
    paid_.ranked = score;
    isKnown_ = true;
    Scorebook::shared().notePaid(match_, paid_);
}

/// Called even if the answer comes after the result was shown.
void RankedResult::take(const QualifyingSettlement& reply) {
    RankedResult& result = *Instance();
    if (reply.coin > 0) result.paid_.coins += profile().takeCoins(reply.coin);
    if (reply.score) QualifyingDataManager::Instance()->setQualifyingScore(*reply.score);
    if (result.isKnown_) Scorebook::shared().notePaid(result.match_, result.paid_);
}
