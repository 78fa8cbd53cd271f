#pragma once
#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <utility>
#include <vector>

class Component;

/// Something that a routine waits for with `co_await`. It is asked once a frame whether it is over.
class Wait {
public:
    virtual ~Wait() = default;
    virtual bool isOver() = 0;
    /// Whether it is asked after the late frame instead of before it.
    virtual bool atEndOfFrame() const { return false; }

    bool await_ready() const { return false; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> routine) {
        routine.promise().task->wait = this;
        routine.promise().task->innermost = routine;
    }
    void await_resume() const {}
};

/// A sequence of events that takes time, written from top to bottom: `co_await seconds(1.5f)`. Started with
/// `Component::run`, or awaited by another routine. Ends with its component, or when stopped, and then releases what it
/// holds. Make it a method: what a lambda has captured is gone after the first wait. Take objects that may end
/// meanwhile as a `Ref`.
class Routine {
public:
    /// A running routine with everything that it awaits, as the scheduler sees it.
    struct Task {
        int number = 0;
        Wait* wait = nullptr;
        std::coroutine_handle<> innermost;
        std::vector<Routine> parts;  // to be started, now that it waits for all of them
        std::exception_ptr thrown;   // by the innermost routine, which is over
    };

    struct promise_type {
        Task* task = nullptr;
        std::coroutine_handle<> caller;

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        auto final_suspend() noexcept {
            struct Return {
                bool await_ready() noexcept { return false; }
                std::coroutine_handle<> await_suspend(Handle done) noexcept {
                    const auto next = done.promise().caller;
                    return next ? next : std::noop_coroutine();
                }
                void await_resume() noexcept {}
            };
            return Return{};
        }
        void return_void() {}
        // Not rethrown here: Clang would destroy what the routine holds a second time.
        void unhandled_exception() { task->thrown = std::current_exception(); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle_, other.handle_);
        return *this;
    }
    ~Routine() {
        if (handle_) handle_.destroy();
    }

    bool await_ready() const { return false; }
    Handle await_suspend(Handle caller) {
        handle_.promise().task = caller.promise().task;
        handle_.promise().caller = caller;
        return handle_;
    }
    void await_resume() const {
        if (auto& thrown = handle_.promise().task->thrown) std::rethrow_exception(std::exchange(thrown, {}));
    }

private:
    friend class Routines;
    explicit Routine(Handle handle) : handle_(handle) {}
    Handle handle_;
};

/// Runs several routines side by side until all of them are over: `co_await all(open(lid), shine(coin))`. They end with
/// the routine that waits for them.
Routine all(std::vector<Routine> parts);
template <std::same_as<Routine>... Parts>
Routine all(Parts&&... parts) {
    std::vector<Routine> list;
    list.reserve(sizeof...(parts));
    (list.push_back(std::move(parts)), ...);
    return all(std::move(list));
}

/// Waits for some game time, but at least until the next frame.
class Seconds final : public Wait {
public:
    explicit Seconds(float seconds);
    bool isOver() override;

private:
    double due_;
};

class NextFrame final : public Wait {
public:
    bool isOver() override { return true; }
};

class EndOfFrame final : public Wait {
public:
    bool isOver() override { return true; }
    bool atEndOfFrame() const override { return true; }
};

inline Seconds seconds(float time) { return Seconds(time); }
inline NextFrame nextFrame() { return {}; }
inline EndOfFrame endOfFrame() { return {}; }
