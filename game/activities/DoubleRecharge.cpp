/*
 * Hooks two steps into the profile sync: one stores the offer in `DoubleRecharge`, the other
 * raises the event for its red mark.
 */
#include "game/activities/DoubleRecharge.h"

#include "game/core/EventDispatcher.h"
#include "game/data/AtSync.h"

namespace {
struct Offer {
    std::optional<record::InParts<DoubleRechargeData>> rechargeDouble;
    WIRE(rechargeDouble)
};

void takeOffer(const Offer& reply) {
    // A reply without the offer leaves the earlier one in place.
    if (reply.rechargeDouble) DoubleRecharge::shared().doubleRechargeDataConfig = reply.rechargeDouble->value;
}
void showMark() { EventDispatcher::shared().InvokeEvent(eEventShowDoubleRechargeRedDot); }

const AtSync offer{SyncStep::doubleRecharge, takeOffer}, mark{SyncStep::rechargeMark, showMark};
}  // namespace
