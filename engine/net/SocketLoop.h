#pragma once
#include <atomic>
#include <chrono>
#include <cstdint>
#include <deque>
#include <functional>
#include <mutex>
#include <optional>
#include <random>
#include <string>

#include "engine/net/OpenMark.h"
#include "engine/net/SocketListener.h"
#include "engine/net/WebSocket.h"

/// Keeps one WebSocket open from `run` to `quit`, tries again when it does not open or breaks, and reports to a
/// listener. It has no thread of its own: one thread pumps it, and no pump waits for the network. Everything else may
/// be called from any thread, even by the listener, and takes effect at the next pump.
class SocketLoop : WebSocket::Owner {
public:
    using Milliseconds = std::chrono::milliseconds;

    /// `unixTime` gives arriving messages their time, in milliseconds.
    SocketLoop(std::string name, std::function<std::int64_t()> unixTime);

    /// The address of the next connection.
    void setUrl(std::string url);
    void setListener(SocketListener* listener);
    /// How many unsent messages are too many, few enough again, and far too many.
    void setThresholds(int rise, int drop, int most);
    /// How long it may take to connect or reconnect, and how long the server may be silent.
    void setTimes(Milliseconds connect, Milliseconds silence);

    /// Connects to the address that was set. Events of an earlier run that were not reported yet are dropped.
    void run();
    /// Ends the run. The listener's `onSocketClosedBySelf` is called even if the socket never opened. Without a run,
    /// nothing happens.
    void quit();
    /// The next pump closes the socket; after `resume` it connects again. If nothing pumps during the pause, as when
    /// the whole app sleeps, the socket stays open.
    void pause();
    void resume();
    bool isActive() const;

    /// Messages wait until the socket can send them, even before `run`.
    void send(std::string content, bool binary);
    void clear();
    std::size_t size() const;

    void pump();

private:
    using Clock = std::chrono::steady_clock;
    enum class Wish { closed, open, paused };
    enum class Order { none, run, quit };
    /// `waiting`: until the next attempt to connect.
    enum class State { closed, connecting, open, waiting };
    struct Loss {
        std::string reason;
        bool silence;
    };

    void onOpen() override;
    void onMessage(std::span<const std::uint8_t> content, bool binary) override;
    void onHeard() override;
    std::optional<WebSocket::Message> nextMessage() override;
    void onLost(const std::string& reason, bool hopeless) override;

    void tick();
    void obey();
    void connect();
    void close();
    void watchTime();
    void lose(Loss loss, bool mendable);
    void reportLoss();
    void reportStock();
    SocketListener* audience(bool last = false);

    const std::string name_;
    const std::function<std::int64_t()> unixTime_;
    std::atomic<Milliseconds> connectTime_{Milliseconds(10'000)}, silenceTime_{Milliseconds(10'000)};

    // Used by the pumping thread only.
    WebSocket socket_{*this};
    State state_ = State::closed;
    std::optional<OpenMark> mark_;
    Clock::time_point pumped_;
    Clock::duration now_{};  // the loop's own time, used for all the times below
    Clock::duration deadline_{}, nextAttempt_{}, opened_{}, heard_{};
    bool pinged_ = false;       // since the server was last heard
    std::optional<Loss> loss_;  // why the connection broke, while reconnecting
    int attempts_ = 0;          // to connect again, since the connection was last stable
    std::minstd_rand chance_{std::random_device()()};
    bool overstocked_ = false, full_ = false;

    mutable std::mutex lock_;  // guards what follows
    std::string url_;
    SocketListener* listener_ = nullptr;
    std::size_t rise_ = 10, drop_ = 8, most_ = 20;
    Wish wish_ = Wish::closed;
    Order order_ = Order::none;          // since the last pump
    std::unique_ptr<OpenMark> awaited_;  // from an order to run until the pump that obeys it
    std::deque<WebSocket::Message> unsent_;
};
