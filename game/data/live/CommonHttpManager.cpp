/*
 * Sends the week-card request and passes the outcome to one stored handler. Without a player id or
 * a network the call ends early, and its handler is neither stored nor called.
 */
#include "game/data/live/CommonHttpManager.h"

#include "game/core/Notices.h"
#include "game/core/SingletonMade.h"
#include "game/data/live/WeekCards.h"
#include "game/net/Ask.h"
#include "game/platform/DeviceHelper.h"

template class Singleton<CommonHttpManager>;

void CommonHttpManager::refreshWeekCardStateRequest(EventHandler handler) {
    if (Player::shared().id == -1) return;
    if (!DeviceHelper::isNetworkReady()) {
        if (std::exchange(isShowWeakNet, true)) tellPlayer("server_tips_signal_weak"_tid);
        return;
    }
    // A call without a handler leaves an earlier one in place.
    if (handler) _refreshWeekCardStateHandler = std::move(handler);
    run(refresh());
}

Routine CommonHttpManager::refresh() {
    struct Device {
        int userId;
        std::string deviceId;
        int idType = 0;
        WIRE(userId, deviceId, idType)
    };
    const Device request{Player::shared().id, DeviceHelper::getDeviceId()};
    const auto cards = co_await ask<record::InParts<WeekCards>>(NetConfig::HttpTaskType_WeekCardStateRefresh, request);
    // Leaving here keeps the handler stored, so a later answer can still call it.
    if (!cards.isAnswered()) co_return;
    if (cards) cards->value.keep();
    // The member is emptied before the call, so a handler that starts a new request does not lose
    // the new handler.
    if (const auto handler = std::exchange(_refreshWeekCardStateHandler, nullptr)) handler(!!cards, cards.code);
}
