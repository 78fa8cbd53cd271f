#pragma once
#include "engine/net/NetSDKBridge.h"
#include "game/net/NetConfig.h"

/// Gives the game access to the networking library, whose loops are called by their names in NetConfig. Only the
/// network worker runs the loops; everything else may be called from any thread, even from inside a reply or an event.
class NetBridge {
public:
    NetBridge();

    void createTaskLoop(std::string_view taskLoopType, std::string_view taskLoopName) {
        m_NetSdkBridge.createTaskLoop(taskLoopType, taskLoopName);
    }
    void destroyTaskLoop(std::string_view taskLoopName) { m_NetSdkBridge.destroyTaskLoop(taskLoopName); }
    void runTaskLoop(std::string_view taskLoopName) { m_NetSdkBridge.runTaskLoop(taskLoopName); }
    void quitTaskLoop(std::string_view taskLoopName) { m_NetSdkBridge.quitTaskLoop(taskLoopName); }
    void pauseTaskLoop(std::string_view taskLoopName) { m_NetSdkBridge.pauseTaskLoop(taskLoopName); }
    void resumeTaskLoop(std::string_view taskLoopName) { m_NetSdkBridge.resumeTaskLoop(taskLoopName); }
    /// Discards everything that is waiting in a loop.
    void clearTaskCache(std::string_view taskLoopName) { m_NetSdkBridge.clearTaskQueueCache(taskLoopName); }

    void setWsUrl(std::string_view taskLoopName, const std::string& url) { m_NetSdkBridge.setWsUrl(taskLoopName, url); }
    void setWsCallBackListener(std::string_view taskLoopName, SocketListener* listener) {
        m_NetSdkBridge.setWsCallBackListener(taskLoopName, listener);
    }
    /// In milliseconds.
    void setWsTimeout(std::string_view taskLoopName, int connectTimeout, int respTimeout) {
        m_NetSdkBridge.setWsTimeout(taskLoopName, connectTimeout, respTimeout);
    }
    void setWsThreshold(std::string_view taskLoopName, int rise, int drop, int max) {
        m_NetSdkBridge.setWsThreshold(taskLoopName, rise, drop, max);
    }

    void updateHttp() { m_NetSdkBridge.updatehttp(); }
    void updateWebsocket() { m_NetSdkBridge.updateweb(); }
    bool isHttpActive() const { return m_NetSdkBridge.taskloopIsActive(NetConfig::HttpName); }

    /// Measures the delay to one server and reports it to the other.
    void networkChect(const std::string& delayServerUrl, const std::string& reportServerUrl,
                      const std::string& reportToken) {
        m_NetSdkBridge.networkChect(delayServerUrl, reportServerUrl, reportToken);
    }
    // The app's version, as published in the phone's store
    std::string getVersionName() const { return m_NetSdkBridge.getVersionName(); }
    std::string getVersionCode() const { return m_NetSdkBridge.getVersionCode(); }

    // Kept for others: the game itself calls none of these
    /// The number of lobby requests that are awaiting a reply.
    int getHttpSize() const;

protected:
    GameNetSDKBridge m_NetSdkBridge;
};
