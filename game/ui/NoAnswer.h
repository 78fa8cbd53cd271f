#pragma once
#include "game/core/Notices.h"
#include "game/platform/DeviceHelper.h"

// Whenever a button fails, the player is told why:
//
//     if (!hasNetwork()) co_return;
//     const auto gift = co_await claim<Gift>(...);
//     if (!gift) co_return tellNoAnswer();

/// Returns whether the server can be asked. If not, tells the player.
inline bool hasNetwork() {
    if (DeviceHelper::isNetworkReady()) return true;
    tellPlayer("no_network_connection"_tid);
    return false;
}

/// Tells the player that there was no useful answer. Says nothing if the network is gone, since the player has been
/// told that already.
inline void tellNoAnswer() {
    if (DeviceHelper::isNetworkReady()) tellPlayer("net_error_check_your_net"_tid);
}
