#pragma once
#include <chrono>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <vector>

/// Sends HTTP requests and answers each one exactly once, whatever happens to it. Each request uses a connection of its
/// own, so that it reaches the server at most once and replies cannot be mixed up. The loop has no thread: one thread
/// pumps it, and no pump waits for the network. Everything else may be called from any thread, even from inside a
/// reply.
///
/// A loop that `repeats` is only for one question, asked again and again, which may reach the server twice. It keeps
/// its connection until another one is asked.
class HttpLoop {
public:
    enum class Method { get, post, put, remove };
    struct Request {
        Method method = Method::get;
        std::string url;                         ///< http or https, already percent-encoded
        std::string body;                        ///< sent as a form, by post and put
        std::chrono::milliseconds time{15'000};  ///< time limit for the whole reply
        std::size_t largest = 1 << 20;           ///< most bytes of a reply; a longer one fails
        int redirects = 0;                       ///< how many redirects are followed
    };
    struct Reply {
        bool ok = false;        ///< a whole reply with a status of 200 to 299
        int status = 0;         ///< 0 when no whole reply came
        std::string body;       ///< decompressed; error replies have one, too
        std::string error;      ///< why it is not ok, in words for the log
        std::int64_t date = 0;  ///< the server's clock in Unix seconds; 0 when it did not say
    };
    using Done = std::function<void(Reply)>;

    /// `agent` is the name that servers are given for the game.
    explicit HttpLoop(std::string agent = {}, bool repeats = false);
    /// Drops open requests without calling them back, since the callers may be gone. To make them fail instead, call
    /// `quit` and pump once more.
    ~HttpLoop();

    /// Requests are sent from now on. While the loop is not running, new ones fail.
    void run();
    /// Stops the loop and fails all open requests.
    void quit();
    /// New requests wait until `resume`; those under way go on.
    void pause();
    void resume();
    /// Fails the requests that were not sent yet.
    void clear();
    bool isActive() const;
    /// The number of requests without a reply.
    std::size_t size() const;

    /// `done` is called by a later pump. With `first`, the request goes ahead of all that are waiting.
    void send(Request request, Done done, bool first = false);

    /// Moves all requests on, and calls `done` for those that are over.
    void pump();
    /// The two halves of a pump.
    void begin();
    void goOn();
    /// Sleeps until there is something to pump in this loop or in those beside it, but at most that long. A new request
    /// to this loop, or its `wake`, ends the sleep.
    void rest(std::chrono::milliseconds most, std::span<const HttpLoop* const> beside = {});
    void wake();

private:
    struct Transfer;
    enum class State { closed, running, paused };

    void shareConnection(const Transfer& transfer);
    void fail(std::deque<std::unique_ptr<Transfer>> all);
    void finish(std::unique_ptr<Transfer> transfer);

    const std::string agent_;
    const std::string authorities_;
    const bool repeats_;
    const std::unique_ptr<void, void (*)(void*)> multi_;  // curl's own loop
    std::vector<std::unique_ptr<Transfer>> underWay_;     // used by the pumping thread only
    int connection_ = -1;                                 // the socket that `repeats` keeps; the same
    std::string question_;                                // whose answers come there; the same

    mutable std::mutex lock_;  // guards what follows
    State state_ = State::closed;
    bool ended_ = false;  // the requests under way belong to a run that was quit
    std::size_t open_ = 0;
    std::deque<std::unique_ptr<Transfer>> waiting_;
    std::deque<std::unique_ptr<Transfer>> failed_;
};
