#pragma once
#include "game/core/Singleton.h"

/// Asks the server for the player's week cards and saves the answer on the device.
class CommonHttpManager : public Singleton<CommonHttpManager> {
public:
    /// Called once: whether the server answered, and with which code.
    using EventHandler = std::function<void(bool bSuccess, int errorCode)>;

    /// A newer request replaces one that is still unanswered: only the newer handler is called.
    void refreshWeekCardStateRequest(EventHandler handler);

    bool isShowWeakNet = true;  ///< if false, the next request shows no message when there is no network

private:
    Routine refresh();

    EventHandler _refreshWeekCardStateHandler;
};
