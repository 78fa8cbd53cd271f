/*
 * Asks the server for the player's week cards, stores what came and then tells the handler. The
 * handler is kept in a member, not in the routine, so it can outlast a request that got no answer.
 */
#include "game/net/CommonHttpManager.h"

#include "game/core/NativeDataManager.h"
#include "game/core/Notice.h"
#include "game/core/Player.h"
#include "game/net/Ask.h"
#include "game/net/MessageRecords.h"
#include "game/platform/DeviceHelper.h"

namespace {
/// Those that are there are stored.
struct WeekCards {
    std::optional<int> perpetual, common, commonRemain, advance, advanceRemain;
    WIRE(perpetual, common, commonRemain, advance, advanceRemain)
};

void store(const WeekCards& cards) {
    auto& local = *NativeDataManager::Instance();
    if (cards.perpetual) local.setWeekCardPerpetual(*cards.perpetual);
    if (cards.common) local.setWeekCardCommon(*cards.common);
    if (cards.commonRemain) local.setWeekCardCommonRemain(*cards.commonRemain);
    if (cards.advance) local.setWeekCardAdvance(*cards.advance);
    if (cards.advanceRemain) local.setWeekCardAdvanceRemain(*cards.advanceRemain);
}
}  // namespace

void CommonHttpManager::refreshWeekCardStateRequest(EventHandler handler) {
    const int user = Player::shared().id;
    if (user == -1) return;
    if (!DeviceHelper::isNetworkReady()) {
        // Tells the player only if the flag was set before; otherwise this call just sets it.
        if (std::exchange(isShowWeakNet, true)) tellPlayer("server_tips_signal_weak");
        return;
    }
    // An empty handler leaves a waiting one in place; a new one replaces it.
    if (handler) _refreshWeekCardStateHandler = std::move(handler);
    run(refresh(user));
}

Routine CommonHttpManager::refresh(int user) {
    const SendUserDeviceData request{user, DeviceHelper::getDeviceId()};
    const auto cards = co_await ask<record::InParts<WeekCards>>(NetConfig::HttpTaskType_WeekCardStateRefresh, request);
    // The handler stays, so the next answered refresh calls it.
    if (!cards.isAnswered()) co_return;
    if (cards) store(cards->value);
    // Cleared before the call, so it runs once and may itself start a refresh with a new handler.
    // A refusal also reaches it, with false and the code.
    if (const auto handler = std::exchange(_refreshWeekCardStateHandler, nullptr)) handler(!!cards, cards.code);
}
