#pragma once
#include <thread>

#include "game/core/Singleton.h"
#include "game/net/NetRequests.h"
#include "game/net/battle/BattleSocket.h"

/// The client's one connection to the servers: requests and their replies, and the socket of a running match. One
/// worker thread moves the network on; each frame the main thread takes what came.
class NetManager : public Singleton<NetManager>, public NetRequests, public BattleSocket {
public:
    using NetRequests::call;  // a component has calls of its own

    /// Opens the loops and starts the worker. Once, whoever asks first.
    void onStart();
    /// Hands out what came since the last frame. The camera calls it before anything else.
    void onUpdate();

    void onPause() override;
    void onResume() override;
    void onDestroy() override;

private:
    void createWsThread();
    void runNetSync(const std::stop_token& ended);

    std::jthread m_thrWs;  // last, so that it ends before what it uses
};
