/*
 * Does work at once or passes it through two queues to a thread of its own. An order goes from
 * make to work, which runs it and queues the function it returns; a later begin calls that on the
 * game's thread. The queues are shared under lock_, while the counters and the time left stay with
 * the game's thread.
 */
#include "engine/draw/Workshop.h"

#include <utility>

void Workshop::begin(bool isHurried) {
    constexpr std::chrono::microseconds little(300);
    constexpr int twoDigits = 6;  // with their outlines and shadows
    isHurried_ = isHurried;
    left_ = little;
    promised_ = twoDigits;
    if (open_ > 0) takeIn();
}

void Workshop::spend(const std::function<void()>& work) {
    const Clock::time_point begun = Clock::now();
    work();
    left_ -= Clock::now() - begun;
}

void Workshop::make(const Work& work, bool isOrdered, bool isLong) {
    // Six short works are done even when the time is up; long work stops at the first test and
    // uses up none of them.
    if (!isHurried_ || (!isLong && (promised_-- > 0 || hasTime()))) return spend([&work] { work()(); });
    ++missing_;
    if (isOrdered) return;
    ++open_;
    {
        const std::scoped_lock hold(lock_);
        orders_.push_back(work);
    }
    ordered_.notify_one();
    if (!worker_.joinable()) worker_ = std::jthread([this](const std::stop_token& ended) { this->work(ended); });
}

/// Takes in only as many results as there is time for, since every pixel is copied.
void Workshop::takeIn() {
    do {
        std::function<void()> next;
        {
            const std::scoped_lock hold(lock_);
            if (made_.empty()) return;
            next = std::exchange(made_.front(), {});
            made_.pop_front();
        }
        spend(next);
        --open_;
    } while (hasTime());
}

void Workshop::work(const std::stop_token& ended) {
    std::unique_lock hold(lock_);
    // With orders still waiting, wait returns true even after a stop request, so the second test
    // is what ends the thread.
    while (ordered_.wait(hold, ended, [this] { return !orders_.empty(); }) && !ended.stop_requested()) {
        const Work next = std::move(orders_.front());
        orders_.pop_front();
        // Unlocked during the work, so that the game's thread can order and take in meanwhile.
        hold.unlock();
        auto take = next();
        hold.lock();
        made_.push_back(std::move(take));
    }
}
