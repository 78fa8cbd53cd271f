#pragma once
#include <atomic>
#include <chrono>
#include <cstdint>
#include <deque>
#include <functional>
#include <mutex>
#include <optional>
#include <string>

#include "engine/net/OpenMark.h"
#include "engine/net/SocketListener.h"
#include "engine/net/WebSocket.h"

/// Keeps one WebSocket open from `run` to `quit`, mends it when it breaks, and tells a listener what happens. It has no
/// thread of its own: one thread pumps it, and no pump waits for the network. Everything else may be called from any
/// thread, also by the listener: it leaves word, and the next pump acts on it.
class SocketLoop : WebSocket::Owner {
public:
    using Milliseconds = std::chrono::milliseconds;

    /// `unixTime` stamps what arrives, in milliseconds.
    SocketLoop(std::string name, std::function<std::int64_t()> unixTime);

    /// Where the next connection goes.
    void setUrl(std::string url);
    void setListener(SocketListener* listener);
    /// When the unsent messages become too many, few enough again, and far too many.
    void setThresholds(int rise, int drop, int most);
    /// How long a connection, or its mending, may take; and how long the server may be silent.
    void setTimes(Milliseconds connect, Milliseconds silence);

    /// Connects to the address that was set. Whatever an earlier run had left to say is dropped.
    void run();
    /// Ends the run, which the listener hears as closed by self, also when the socket never opened. Without a run,
    /// nothing happens.
    void quit();
    /// The next pump closes the socket; after `resume` it connects again. A pause without a pump, as when the whole
    /// app sleeps, leaves the socket open.
    void pause();
    void resume();
    bool isActive() const;

    /// Messages wait here, also without a run, until the socket takes them.
    void send(std::string content, bool binary);
    void clear();
    std::size_t size() const;

    void pump();

private:
    using Clock = std::chrono::steady_clock;
    enum class Wish { closed, open, paused };
    enum class Order { none, run, quit };
    /// `waiting`: for the next attempt to mend a broken connection.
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

    // The pumping thread's.
    WebSocket socket_{*this};
    State state_ = State::closed;
    std::optional<OpenMark> mark_;
    Clock::time_point pumped_;
    Clock::duration now_{};  // the loop's own time, in which all that follows is measured
    Clock::duration deadline_{}, nextAttempt_{}, opened_{}, heard_{};
    bool pinged_ = false;       // since we heard of the server last
    std::optional<Loss> loss_;  // being mended
    int attempts_ = 0;          // to mend a connection that breaks again and again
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
