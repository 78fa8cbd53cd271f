#pragma once
#include <cstdint>
#include <span>
#include <string>

/// Receives the events of socket loops; the first argument is always the loop's name. Called on the thread that pumps,
/// so it must not touch the game's objects. It may call the loop from inside any of these methods.
class SocketListener {
public:
    virtual ~SocketListener() = default;

    /// `reconnectCount` is 0 for a new run. After a broken connection, it is the number of attempts that reconnecting
    /// took.
    virtual void onSocketOpend(const std::string& taskLoopName, int reconnectCount) = 0;
    /// The loop was quit.
    virtual void onSocketClosedBySelf(const std::string& taskLoopName) = 0;
    /// The loop was paused while its socket was open.
    virtual void onSocketClosedByPause(const std::string& taskLoopName) = 0;
    /// The server went silent.
    virtual void onSocketClosedByTimeout(const std::string& taskLoopName) = 0;
    /// The server ended it, or the connection broke.
    virtual void onSocketClosedByElse(const std::string& taskLoopName, const std::string& reason) = 0;
    /// A new run failed to open a socket.
    virtual void onSocketConnectError(const std::string& taskLoopName) = 0;
    /// The loop was paused while it was connecting.
    virtual void onSocketConnectCancel(const std::string& taskLoopName) = 0;
    /// There are more unsent messages than the rise threshold; later, fewer than the drop threshold.
    virtual void onSocketOverstockRise(const std::string& taskLoopName) = 0;
    virtual void onSocketOverstockDrop(const std::string& taskLoopName) = 0;
    /// There are more unsent messages than there ever should be. None is dropped.
    virtual void onSocketOverstockMax(const std::string& taskLoopName) = 0;
    /// The connection broke or did not open. Return true to let the loop try again before it reports that.
    virtual bool preSocketTryReconnect(const std::string& taskLoopName, const std::string& reason,
                                       int reconnectCount) = 0;
    /// A binary message, and the Unix time in milliseconds at which it arrived.
    virtual void onSocketRecieveData(const std::string& taskLoopName, std::span<const std::uint8_t> content,
                                     std::int64_t recvTimestamp) = 0;
};
