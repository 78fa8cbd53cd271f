#include "game/data/live/DoubleRecharge.h"

#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/core/TimeHelper.h"
#include "game/data/AtSync.h"

static constexpr std::string_view lastOpen = "doubleRechargeSeen";  // the last sync during the offer, in Unix seconds
static int now() { return static_cast<int>(Game::current().clock().unixSeconds()); }

/// An offer that was seen in the future was seen while the clock was ahead.
bool DoubleRecharge::mayCount() const {
    constexpr int longestWay = 2 * TimeHelper::day;
    const std::int64_t since = std::int64_t{now()} - saved().getIntValue(lastOpen, 0);
    return IsDoubleRechargeOpen() || std::abs(since) < longestWay;
}

namespace {
struct Offer {
    std::optional<record::InParts<DoubleRechargeData>> rechargeDouble;
    WIRE(rechargeDouble)
};

void takeOffer(const Offer& reply) {
    if (!reply.rechargeDouble) return;
    DoubleRecharge::shared().doubleRechargeDataConfig = reply.rechargeDouble->value;
    if (DoubleRecharge::shared().IsDoubleRechargeOpen()) saved().save(lastOpen, now());
}
void showMark() { EventDispatcher::shared().InvokeEvent(eEventShowDoubleRechargeRedDot); }

const AtSync offer{SyncStep::doubleRecharge, takeOffer}, mark{SyncStep::rechargeMark, showMark};
}  // namespace
