#pragma once
#include <chrono>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

/// Sends HTTP requests and hands each one its reply, exactly once, whatever happens to it. Each has a connection of its
/// own, so that it reaches the server once at most, and no reply is taken for another's. The loop has no thread: one
/// thread pumps it, and no pump waits for the network. Everything else may be called from any thread, also from inside
/// a reply.
class HttpLoop {
public:
    enum class Method { get, post, put, remove };
    struct Request {
        Method method = Method::get;
        std::string url;                         ///< http or https, with its texts encoded
        std::string body;                        ///< sent as a form, by post and put
        std::chrono::milliseconds time{15'000};  ///< all that the reply may take
        std::size_t largest = 1 << 20;           ///< bytes of a reply; a longer one fails before it stops the game
        int redirects = 0;                       ///< how many moves to another address are followed
    };
    struct Reply {
        bool ok = false;    ///< a whole reply with a status of 200 to 299
        int status = 0;     ///< 0 when no whole reply came
        std::string body;   ///< unpacked; also that of a refusal
        std::string error;  ///< why it is not ok, in words for the log
    };
    using Done = std::function<void(Reply)>;

    /// `agent` is how the game calls itself to servers.
    explicit HttpLoop(std::string agent = {});
    /// Drops the open requests and calls nobody back, since whoever wanted the replies may be gone. To have them fail,
    /// call `quit` and pump once more.
    ~HttpLoop();

    /// From now on requests are sent. One that comes while the loop does not run fails.
    void run();
    /// Ends the loop and fails whatever is open.
    void quit();
    /// Requests wait until `resume`; those that are under way go on.
    void pause();
    void resume();
    /// Fails the requests that are not under way yet.
    void clear();
    bool isActive() const;
    /// Requests without their reply.
    std::size_t size() const;

    /// `done` is called by a later pump. `first`: ahead of all that wait.
    void send(Request request, Done done, bool first = false);

    /// Moves everything on, and calls `done` of what is over.
    void pump();
    /// The two halves of a pump.
    void begin();
    void goOn();
    /// Sleeps until a pump has something to do, at most so long. A new request ends it; so does `wake`.
    void rest(std::chrono::milliseconds most);
    void wake();

private:
    struct Transfer;
    enum class State { closed, running, paused };

    void fail(std::deque<std::unique_ptr<Transfer>> all);
    void finish(std::unique_ptr<Transfer> transfer);

    const std::string agent_;
    const std::string authorities_;
    const std::unique_ptr<void, void (*)(void*)> multi_;  // curl's own loop
    std::vector<std::unique_ptr<Transfer>> underWay_;     // the pumping thread's

    mutable std::mutex lock_;  // guards what follows
    State state_ = State::closed;
    bool ended_ = false;  // what is under way belongs to a run that was quit
    std::size_t open_ = 0;
    std::deque<std::unique_ptr<Transfer>> waiting_;
    std::deque<std::unique_ptr<Transfer>> failed_;
};
