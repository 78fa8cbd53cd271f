#pragma once
#include "game/net/NetBridge.h"

class TempNetData;

enum NetState { E_Connent_None = 1, E_Connent_Success, E_Connent_Error, E_Connent_Close };

/// Why the socket closed last.
enum NETClOSETYPE { NETClOSETYPE_None, NETClOSETYPE_Error, NETClOSETYPE_Timeout, NETClOSETYPE_Else };

/// The socket over which an online match runs. Its events come on the network worker; they only set what the main
/// thread looks at in its next frame.
class BattleSocket : public virtual NetBridge, SocketListener {
public:
    /// Opens the socket of a match. While that of the last one is still in use, it waits.
    void connectSocket(const std::string& url);
    /// Queues a message for the server; the worker sends it.
    void postWsTask(const std::string& content, bool isBinary);
    /// Whether the socket is in use, and the app awake: the worker moves it only then.
    bool GetSocketState() const { return m_bIsConnectSocekt && !isPaused_; }
    void stopUpdateWs() { m_bIsConnectSocekt = false; }
    /// Why it closed; asking forgets it.
    NETClOSETYPE takeNetCloseType() { return m_emNetCloseType.exchange(NETClOSETYPE_None); }

    // The main thread's look at it, in each frame
    /// A new socket waits for the old one; opens it as soon as that is gone.
    bool checkNewWs();
    /// The socket was lost, so the player must leave the match.
    bool checkOutPlayer() const { return m_bOutPlayer; }
    bool isWsOpen() const { return m_bSocketOpenSuc; }

    std::atomic<NetState> netState = E_Connent_None;

protected:
    void createSocketLoop();

    std::atomic<bool> isPaused_ = false;  // with the whole app

private:
    void onSocketOpend(const std::string& taskLoopName, int reconnectCount) override;
    void onSocketClosedBySelf(const std::string& taskLoopName) override;
    void onSocketClosedByPause(const std::string&) override {}
    void onSocketClosedByTimeout(const std::string& taskLoopName) override;
    void onSocketClosedByElse(const std::string& taskLoopName, const std::string& reason) override;
    void onSocketConnectError(const std::string& taskLoopName) override;
    void onSocketConnectCancel(const std::string&) override {}
    void onSocketOverstockRise(const std::string&) override {}
    void onSocketOverstockDrop(const std::string&) override {}
    void onSocketOverstockMax(const std::string&) override {}
    bool preSocketTryReconnect(const std::string&, const std::string&, int) override { return true; }
    void onSocketRecieveData(const std::string&, std::span<const std::uint8_t>, std::int64_t) override {}
    void lose(NetState state, NETClOSETYPE type);

    TempNetData* online_ = nullptr;  // the worker may not ask for managers: when the game ends, they go before it does
    std::atomic<bool> m_bIsConnectSocekt = false;
    std::atomic<bool> m_bSocketOpenSuc = false;  // it opened, and was not closed since
    std::atomic<bool> m_bOutPlayer = false;
    std::atomic<NETClOSETYPE> m_emNetCloseType = NETClOSETYPE_None;
    std::string newSocketUrl_;  // waits for the old socket; the main thread's
};
