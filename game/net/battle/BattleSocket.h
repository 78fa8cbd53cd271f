#pragma once
#include "engine/object/Signal.h"
#include "game/core/mode/ModeRules.h"
#include "game/net/NetBridge.h"
#include "game/net/battle/LinkQuality.h"

class NetDataCache;
struct Royale;
struct Whereabouts;

enum NetState { E_Connent_None = 1, E_Connent_Success, E_Connent_Error, E_Connent_Close };

/// Why the socket closed last.
enum NETClOSETYPE { NETClOSETYPE_None, NETClOSETYPE_Error, NETClOSETYPE_Timeout, NETClOSETYPE_Else };

/// The socket over which an online match runs. Its events come on the network worker; they only set what the main
/// thread looks at in its next frame, and fill the `NetDataCache`.
///
/// The main thread hears in its own frames what becomes of a match, by the signals below, in their order.
class BattleSocket : public virtual NetBridge, public LinkQuality, SocketListener {
public:
    /// The pair reply of `OneMatch` is to become a match. One that still runs is left.
    void onConnectSocket();
    Signal<> leaving;   ///< the last match is still connected: its arena goes
    Signal<> entering;  ///< its socket is gone: the room of the reply is to be built, and `connectSocket` called
    Signal<> paired;    ///< the new socket is open: the match begins
    Signal<> playing;   ///< each frame of it
    Signal<> lost;      ///< each frame in which it has no socket any more, until somebody leaves it

    void connectSocket(const std::string& url);
    /// The match goes on there, and its link is lost: it is made anew.
    void rejoin();
    /// The match is over for the player, so whatever happens to its socket from now on means nothing.
    void leaveSocket();
    /// Queues a message for the server; the worker sends it.
    void postWsTask(const std::string& content, bool isBinary);
    /// Whether the socket is in use, and the app awake: the worker moves it only then.
    bool GetSocketState() const { return m_bIsConnectSocekt && !isPaused_; }
    void stopUpdateWs() { m_bIsConnectSocekt = false; }
    /// Why it closed; asking forgets it.
    NETClOSETYPE takeNetCloseType() { return m_emNetCloseType.exchange(NETClOSETYPE_None); }

    /// The socket was lost, or the server wants the player out.
    bool checkOutPlayer() const { return isMatch_ && m_bOutPlayer; }
    /// The server itself has ended the player's part in the match.
    bool isDismissed() const { return isMatch_ && isDismissed_; }

    std::atomic<NetState> netState = E_Connent_None;  ///< how the last socket is doing

protected:
    void createSocketLoop();
    /// The main thread's look at the match, in each of its frames.
    void handleMatch();

    std::atomic<bool> isPaused_ = false;  // with the whole app

private:
    void onSocketOpend(const std::string& taskLoopName, int reconnectCount) override;
    void onSocketClosedBySelf(const std::string& taskLoopName) override;
    void onSocketClosedByPause(const std::string&) override {}
    void onSocketClosedByTimeout(const std::string& taskLoopName) override;
    void onSocketClosedByElse(const std::string& taskLoopName, const std::string& reason) override;
    void onSocketConnectError(const std::string& taskLoopName) override;
    void onSocketConnectCancel(const std::string&) override {}
    void onSocketOverstockRise(const std::string&) override { noteOverstock(true); }
    void onSocketOverstockDrop(const std::string&) override { noteOverstock(false); }
    void onSocketOverstockMax(const std::string&) override {}
    bool preSocketTryReconnect(const std::string&, const std::string&, int) override { return true; }
    void onSocketRecieveData(const std::string& taskLoopName, std::span<const std::uint8_t> content,
                             std::int64_t recvTimestamp) override;
    bool isAnswer(std::int64_t echo);
    void lose(NetState state, NETClOSETYPE type);
    bool checkNewWs();

    // The worker may not ask for managers: when the game ends, they go before it does.
    Whereabouts* player_ = nullptr;
    Royale* royale_ = nullptr;
    NetDataCache* cache_ = nullptr;
    std::atomic<const ModeRules*> mode_ = nullptr;  // of the match that is connected

    std::atomic<bool> m_bIsConnectSocekt = false;
    std::atomic<bool> m_bOutPlayer = false, isDismissed_ = false;
    std::atomic<NETClOSETYPE> m_emNetCloseType = NETClOSETYPE_None;
    std::atomic<bool> hasSpoken_ = false;  // since the server was last heard to answer
    // The worker's
    std::int64_t opened_ = 0, echo_ = 0;  // when the link was made, and what the server has heard on it
    // The main thread's
    bool isMatch_ = false;             // the player takes part in what the socket tells
    bool m_bNewConnectSocket = false;  // a reply waits to become a match
};
