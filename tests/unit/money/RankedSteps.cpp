#include "game/match/end/RankedResult.h"
#include "game/modes/SeasonReward.h"
#include "tests/unit/money/Fortune.h"

namespace {

/// The server may settle the match between two requests for its result.
std::optional<Json> settled(Bank& bank, const Json&) {
    bank.coins.pay(bank.random(0, 2) == 0 ? bank.random(1, 40) : 0);
    return Json{{"coin", bank.coins.total()}, {"score", bank.random(1, 3000)}};
}

void endMatch(Fortune&) { RankedResult::Instance()->run(RankedResult::Instance()->settle()); }

/// A season does not always bring both currencies. The 0 for a missing one is not a total.
std::optional<Json> seasonEnded(Bank& bank, const Json&) {
    Json reward{{"coin", 0}, {"diamond", 0}, {"skin", ""}, {"score", 1}};
    if (bank.random(0, 2) > 0) {
        bank.coins.pay(100);
        reward["coin"] = bank.coins.total();
    }
    if (bank.random(0, 2) > 0) {
        bank.diamonds.pay(10);
        reward["diamond"] = bank.diamonds.total();
    }
    return reward;
}

void claimSeason(Fortune&) { claimSeasonReward(); }

const Bank::Answers toMatch{NetConfig::HttpTaskType_Qualifying_Settlement, settled};
const Bank::Answers toSeason{NetConfig::HttpTaskType_Qualifying_SeasonReward, seasonEnded};
const Fortune::Step plays{"ends a ranked match", 2, endMatch};
const Fortune::Step claims{"claims a season's reward", 3, claimSeason};

}  // namespace
