#include "game/data/AtSync.h"
#include "game/net/TempNetData.h"

namespace {
/// What it costs to go on after a defeat.
struct Prices {
    std::optional<int> battleReviveType = 0, reviveBaseCoin = 25;
    std::optional<double> revivePow = 0, reviveBaseDiamond = 0;
    WIRE(battleReviveType, reviveBaseCoin, revivePow, reviveBaseDiamond)
};

void takePrices(const Prices& reply) {
    TempNetData& net = *TempNetData::Instance();
    take(net.battleReviveType, reply.battleReviveType);
    take(net.reviveBaseCoin, reply.reviveBaseCoin);
    take(net.revivePow, reply.revivePow);
    take(net.revieviveBaseDiamoud, reply.reviveBaseDiamond);
}

const AtSync prices{SyncStep::revivals, takePrices};
}  // namespace
