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
}  // namespace
