#pragma once
#include "game/core/Singleton.h"

/// Asks the server for the player's week cards and keeps what it answers on the device.
class CommonHttpManager : public Singleton<CommonHttpManager> {
public:
    /// Told once whether the server answered, and with which code.
    using EventHandler = std::function<void(bool bSuccess, int errorCode)>;

    /// A newer request takes the place of one that is still unanswered: only its handler is called.
    void refreshWeekCardStateRequest(EventHandler handler);

    bool isShowWeakNet = true;  ///< false: the next request without a network says nothing

private:
    Routine refresh();

    EventHandler _refreshWeekCardStateHandler;
};
