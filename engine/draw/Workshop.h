#pragma once
#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

/// Prepares what is shown for the first time: reads pictures and draws letters. That is normally done at once. While
/// the game is animating, though, no frame may wait long for it: work that takes longer is done on a thread of its own,
/// and its result is missing from the picture until then.
class Workshop {
public:
    /// The work itself, done on any thread; it returns a function that takes in the result on the game's own thread.
    using Work = std::function<std::function<void()>()>;

    /// Begins a frame. Results that are ready are taken in. If it is hurried, only little time may be spent on this and
    /// on `make`, however long everything else takes.
    void begin(bool isHurried);
    /// Work done after this is not hurried.
    void end() { isHurried_ = false; }
    bool isHurried() const { return isHurried_; }

    /// Does the work at once if there is time. Otherwise it counts as missing and goes to the other thread, unless it
    /// already did (`isOrdered`). A hurried frame never has time for long work.
    void make(const Work& work, bool isOrdered, bool isLong = false);
    /// How often something was missing so far. Comparing it before and after drawing tells whether the picture is
    /// complete.
    int missing() const { return missing_; }
    /// Whether any work is still going on.
    bool isBusy() const { return open_ > 0; }

private:
    using Clock = std::chrono::steady_clock;
    bool hasTime() const { return !isHurried_ || left_ > Clock::duration::zero(); }
    void spend(const std::function<void()>& work);
    void takeIn();
    void work(const std::stop_token& ended);

    bool isHurried_ = false;
    Clock::duration left_{};  // in this frame, if it is hurried
    int promised_ = 0;        // made at once in this frame, even if that takes longer
    int missing_ = 0, open_ = 0;

    std::mutex lock_;  // of these three
    std::condition_variable_any ordered_;
    std::deque<Work> orders_;
    std::deque<std::function<void()>> made_;
    std::jthread worker_;  // last, so that it ends before what it uses
};
