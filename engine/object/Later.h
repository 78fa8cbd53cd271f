#pragma once
#include <memory>
#include <optional>

#include "engine/object/Routine.h"

/// Ends a routine's wait from outside. Does nothing once the routine has ended.
class Wake {
public:
    explicit Wake(int routine = 0) : routine_(routine) {}
    /// The routine continues now, not in the next frame.
    void operator()() const;
    /// What it waits for will never come: the routine ends silently, together with those that wait for it.
    void never() const;

private:
    int routine_;
};

/// A value that will arrive in a call, such as the answer of a dialog, a video or a server.
///     Later<bool> watched;
///     ads.ShowRewardedVideo(watched.teller());
///     if (co_await watched) ...
/// The routine continues inside that call. Once nothing is left that could make the call, the routine ends silently.
template <class T>
class Later final : public Wait {
public:
    /// A function that delivers the value. There may be several; the first call counts.
    auto teller() {
        auto tellers = tellers_.lock();
        if (!tellers) tellers_ = tellers = std::make_shared<Tellers>(told_);
        told_->isLost = false;
        return [tellers](T value) {
            const auto told = tellers->told.lock();
            if (!told || told->value) return;
            told->value = std::move(value);
            told->wake();
        };
    }

    bool isOver() override { return false; }
    bool await_ready() const { return told_->value.has_value(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> routine) {
        Wait::await_suspend(routine);
        told_->wake = Wake(routine.promise().task->number);
        if (told_->isLost) told_->wake.never();
    }
    T await_resume() const { return std::move(*told_->value); }

private:
    struct Told {
        std::optional<T> value;
        Wake wake;
        bool isLost = false;
    };
    /// Destroyed with the last function that could deliver the value.
    struct Tellers {
        std::weak_ptr<Told> told;
        explicit Tellers(std::weak_ptr<Told> whom) : told(std::move(whom)) {}
        Tellers(const Tellers&) = delete;
        Tellers& operator=(const Tellers&) = delete;
        ~Tellers() {
            const auto waiting = told.lock();
            if (!waiting || waiting->value) return;
            waiting->isLost = true;
            waiting->wake.never();
        }
    };

    std::shared_ptr<Told> told_ = std::make_shared<Told>();
    std::weak_ptr<Tellers> tellers_;
};
