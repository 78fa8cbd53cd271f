#pragma once
#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

/// Makes what is to be seen for the first time: reads pictures and draws letters. As a rule that is done at once; but
/// where one picture of the game follows another, none of them waits for more than a little. What takes longer is left
/// out there and made beside the game, on a thread of its own.
class Workshop {
public:
    /// Done beside the game; answers what then takes in the result, on the game's own thread.
    using Work = std::function<std::function<void()>()>;

    /// Begins a picture of the game, for which nobody waits long if it is hurried. What was made meanwhile is taken in.
    void begin(bool isHurried);
    /// Whatever is drawn after this has time.
    void end() { isHurried_ = false; }
    bool isHurried() const { return isHurried_; }

    /// Does it at once if there is time; otherwise it is missing, and to be ordered unless it already was. What is long
    /// never fits into a little time.
    void make(const Work& work, bool isOrdered, bool isLong = false);
    /// How often something was missing so far: whoever draws compares it before and after.
    int missing() const { return missing_; }
    /// Whether anything that was missing is still to come.
    bool isBusy() const { return open_ > 0; }

private:
    using Clock = std::chrono::steady_clock;
    bool hasTime() const { return !isHurried_ || Clock::now() < until_; }
    void takeIn();
    void work(const std::stop_token& ended);

    bool isHurried_ = false;
    Clock::time_point until_;
    int missing_ = 0, open_ = 0;

    std::mutex lock_;  // of these three
    std::condition_variable_any ordered_;
    std::deque<Work> orders_;
    std::deque<std::function<void()>> made_;
    std::jthread worker_;  // last, so that it ends before what it uses
};
