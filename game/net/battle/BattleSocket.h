#pragma once
#include "engine/net/SocketListener.h"
#include "engine/object/Signal.h"
#include "game/net/NetBridge.h"
#include "game/net/battle/LinkQuality.h"

class NetDataCache;
struct ModeRules;
struct Royale;
struct ScoreData;
struct Whereabouts;

enum NetState { E_Connent_None = 1, E_Connent_Success, E_Connent_Error, E_Connent_Close };

/// The reason why the socket was last closed.
enum NETClOSETYPE { NETClOSETYPE_None, NETClOSETYPE_Error, NETClOSETYPE_Timeout, NETClOSETYPE_Else };

/// The socket of an online match. Its events arrive on the network worker, which only sets flags for the main thread's
/// next frame and fills the `NetDataCache`.
///
/// The signals below inform the main thread about the course of a match. They are raised in its own frames, in the
/// order listed.
class BattleSocket : public virtual NetBridge, public LinkQuality, SocketListener {
public:
    /// Starts a match from the pair reply in `OneMatch`, as soon as the socket of the last one has closed.
    void onConnectSocket();
    Signal<> entering;  ///< the old socket is gone: build the new room and call `connectSocket`
    Signal<> paired;    ///< the new socket is open: the match begins
    Signal<> playing;   ///< raised in each frame of the match
    Signal<> lost;      ///< raised in each frame after the connection was lost, until the match is left

    void connectSocket(const std::string& url);
    /// Reconnects to a match that is still running on the server.
    void rejoin();
    /// The match is over for the player, so later events of its socket are ignored.
    void leaveSocket();
    /// Queues a message to the server, which the worker sends.
    void postWsTask(const std::string& content, bool isBinary);
    /// Whether the socket is in use and the app is not paused; only then does the worker run the socket.
    bool GetSocketState() const { return m_bIsConnectSocekt && !isPaused_; }
    void stopUpdateWs() { m_bIsConnectSocekt = false; }

    /// The connection was lost, or the server removed the player.
    bool checkOutPlayer() const { return isMatch_ && m_bOutPlayer; }
    /// The server has ended the player's part in the match.
    bool isDismissed() const { return isMatch_ && isDismissed_; }
    /// When the connection was opened, in milliseconds since 1970. A broken one opens anew.
    std::int64_t openedAt() const { return opened_; }

    std::atomic<NetState> netState = E_Connent_None;  ///< the state of the latest socket

    // Kept for others: the game itself calls none of these
    /// Returns the reason why the socket closed, and resets it.
    NETClOSETYPE takeNetCloseType() { return m_emNetCloseType.exchange(NETClOSETYPE_None); }

protected:
    void createSocketLoop();
    /// Called by the main thread in each frame.
    void handleMatch();

    std::atomic<bool> isPaused_ = false;  // while the app is paused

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
    /// From now on the worker runs the socket.
    void useSocket();

    // Pointers for the worker, which may not call `Instance`: when the game ends, the managers are destroyed first.
    Whereabouts* player_ = nullptr;
    Royale* royale_ = nullptr;
    NetDataCache* cache_ = nullptr;
    std::atomic<const ModeRules*> mode_ = nullptr;  // the rules of the connected match

    std::atomic<bool> m_bIsConnectSocekt = false;
    std::atomic<bool> m_bOutPlayer = false, isDismissed_ = false;
    std::atomic<NETClOSETYPE> m_emNetCloseType = NETClOSETYPE_None;
    std::atomic<bool> hasSpoken_ = false;  // a message was sent since the server last confirmed one
    std::atomic<std::int64_t> opened_ = 0;
    // Used only by the worker
    std::int64_t echo_ = 0;                                // the last time stamp echoed by the server
    std::shared_ptr<const std::vector<ScoreData>> ranks_;  // may come without the room, for its next frame
    // Used only by the main thread
    bool isMatch_ = false;             // the player is taking part in the match
    bool m_bNewConnectSocket = false;  // a pair reply is waiting to become a match
};
