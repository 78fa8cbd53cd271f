/*
 * Copies the prices and rules of continuing after a defeat into the shared `WayBack` object. Two
 * static objects are built with the functions that do it: `AtSync` gets the one for prices,
 * `AtConfig` the one for rules. The two functions write different fields, so neither overwrites
 * what the other has set.
 */
#include "game/core/AtConfig.h"
#include "game/data/AtSync.h"
#include "game/net/online/WayBack.h"

namespace {
/// The price of continuing after a defeat.
struct Prices {
    std::optional<int> battleReviveType = 0, reviveBaseCoin = 25;
    std::optional<double> revivePow = 0, reviveBaseDiamond = 0;
    WIRE(battleReviveType, reviveBaseCoin, revivePow, reviveBaseDiamond)
};

void takePrices(const Prices& reply) {
    WayBack& wayBack = WayBack::now();
    take(wayBack.battleReviveType, reply.battleReviveType);
    take(wayBack.reviveBaseCoin, reply.reviveBaseCoin);
    take(wayBack.revivePow, reply.revivePow);
    take(wayBack.revieviveBaseDiamoud, reply.reviveBaseDiamond);
}

const AtSync prices{SyncStep::revivals, takePrices};

/// Who may continue, how often, and how long the offer stands.
struct Rules {
    int reliveLevel = 2, reliveTimesInOneRound = 1, reliveByAdVideoIndex = 1;
    int reviveTimeout = 120;  ///< seconds
    WIRE(reliveLevel, reliveTimesInOneRound, reliveByAdVideoIndex, reviveTimeout)
};

// All four fields are assigned without a check, so a `Rules` still at its defaults sets
// `ReviveTimeout` to 120.
void takeRules(const Rules& told) {
    WayBack& wayBack = WayBack::now();
    wayBack.ReliveLevel = told.reliveLevel;
    wayBack.ReliveByAdVideoIndex = told.reliveByAdVideoIndex;
    wayBack.ReliveTimesInOneRound = told.reliveTimesInOneRound;
    wayBack.ReviveTimeout = told.reviveTimeout;
}

const AtConfig rules{takeRules};
}  // namespace
