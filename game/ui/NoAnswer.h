#pragma once
#include "game/core/Notices.h"
#include "game/platform/DeviceHelper.h"

// No button ends in silence:
//
//     if (!hasNetwork()) co_return;
//     const auto gift = co_await claim<Gift>(...);
//     if (!gift) co_return tellNoAnswer();

/// Whether the server can be asked at all. If not, the player is told.
inline bool hasNetwork() {
    if (DeviceHelper::isNetworkReady()) return true;
    tellPlayer("no_network_connection"_tid);
    return false;
}

/// The answer was lost, or refused without a reason that the player would understand. Of a network that went meanwhile
/// the player knows already.
inline void tellNoAnswer() {
    if (DeviceHelper::isNetworkReady()) tellPlayer("net_error_check_your_net"_tid);
}
