#pragma once
#include <cstdint>
#include <span>
#include <string>

/// Hears what happens to a socket loop, each time with the loop's name first. Called on the thread that pumps, which
/// must not touch the game's objects. Every call may call the loop back.
class SocketListener {
public:
    virtual ~SocketListener() = default;

    /// `reconnectCount` is 0 for a new run, and counts the attempts that it took to mend a broken connection.
    virtual void onSocketOpend(const std::string& taskLoopName, int reconnectCount) = 0;
    /// The loop was quit.
    virtual void onSocketClosedBySelf(const std::string& taskLoopName) = 0;
    /// The loop was paused while its socket was open.
    virtual void onSocketClosedByPause(const std::string& taskLoopName) = 0;
    /// The server went silent.
    virtual void onSocketClosedByTimeout(const std::string& taskLoopName) = 0;
    /// The server ended it, or the connection broke.
    virtual void onSocketClosedByElse(const std::string& taskLoopName, const std::string& reason) = 0;
    /// A new run did not come to an open socket.
    virtual void onSocketConnectError(const std::string& taskLoopName) = 0;
    /// The loop was paused while it was connecting.
    virtual void onSocketConnectCancel(const std::string& taskLoopName) = 0;
    /// More unsent messages than the rise threshold; then fewer than the drop threshold.
    virtual void onSocketOverstockRise(const std::string& taskLoopName) = 0;
    virtual void onSocketOverstockDrop(const std::string& taskLoopName) = 0;
    /// More unsent messages than there ever should be. None is dropped.
    virtual void onSocketOverstockMax(const std::string& taskLoopName) = 0;
    /// A connection that was open has broken. True lets the loop try to mend it before it reports the loss.
    virtual bool preSocketTryReconnect(const std::string& taskLoopName, const std::string& reason,
                                       int reconnectCount) = 0;
    /// One binary frame, and the Unix time in milliseconds at which it came.
    virtual void onSocketRecieveData(const std::string& taskLoopName, std::span<const std::uint8_t> content,
                                     std::int64_t recvTimestamp) = 0;
};
