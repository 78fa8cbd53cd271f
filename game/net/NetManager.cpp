#include "game/net/NetManager.h"

#include <stop_token>

#include "game/core/SingletonMade.h"
#include "game/net/battle/KqNetData.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/online/Whereabouts.h"

template class Singleton<NetManager>;

void NetManager::onStart() {
    if (m_thrWs.joinable()) return;
    m_NetSdkBridge.start("vantrix");
    for (const auto name : {NetConfig::HttpName, NetConfig::HttpName_2}) {
        createTaskLoop(NetConfig::HttpTastType, name);
        runTaskLoop(name);
    }
    createSocketLoop();
    createWsThread();
}

void NetManager::createWsThread() {
    m_thrWs = std::jthread([this, &game = game()](const std::stop_token& ended) {
        const Game::Presence presence(game);
        runNetSync(ended);
    });
}

void NetManager::runNetSync(const std::stop_token& ended) {
    constexpr std::chrono::milliseconds sleepTime{1}, longestRest{10'000};
    const std::stop_callback wake(ended, [this] { m_NetSdkBridge.wake(); });
    while (!ended.stop_requested()) {
        // In a match, the socket is looked after all the time. Outside, sleeping until something comes spares a phone's
        // battery.
        GetSocketState() ? std::this_thread::sleep_for(sleepTime) : m_NetSdkBridge.rest(longestRest);
        updateHttp();
        if (!GetSocketState()) continue;
        KqNetData::getInstance().setStart();
        updateWebsocket();
        watchDownstream();
    }
}

void NetManager::onUpdate() {
    onStart();
    handleHttp();
    handleMatch();
}

void NetManager::onPause() {
    isPaused_ = true;  // set first: if the worker still ran the paused socket, it would close it
    m_NetSdkBridge.onApplicationPause(true);
    Whereabouts::now().closeType = E_Type_Pause;
}

void NetManager::onResume() {
    m_NetSdkBridge.onApplicationPause(false);
    NetDataCache::Instance()->clearNetData();
    noteNews();
    isPaused_ = false;
    m_NetSdkBridge.wake();
    Whereabouts::now().closeType = E_Type_None;
}

void NetManager::onDestroy() {
    m_thrWs = {};                                           // asks the worker to stop and waits for it
    setWsCallBackListener(NetConfig::SocketName, nullptr);  // the other managers no longer exist
    m_NetSdkBridge.onApplicationQuit();
    Singleton::onDestroy();
}
