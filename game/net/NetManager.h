#pragma once
#include <thread>

#include "game/core/Singleton.h"
#include "game/net/NetRequests.h"
#include "game/net/battle/BattleSocket.h"

/// The client's only connection to the servers: HTTP requests and the socket of a running match. A worker thread runs
/// the network; the main thread collects the results in each frame.
class NetManager : public Singleton<NetManager>, public NetRequests, public BattleSocket {
public:
    using NetRequests::call;  // `Component` also has functions named `call`

    /// Opens the loops and starts the worker. Only the first call has an effect.
    void onStart();
    /// Delivers what has arrived since the last frame. `NetFrame` calls it before anything else.
    void onUpdate();

    void onPause() override;
    void onResume() override;
    void onDestroy() override;

private:
    void createWsThread();
    void runNetSync(const std::stop_token& ended);

    std::jthread m_thrWs;  // last, so that it stops before the members it uses are destroyed
};
