/*
 * Runs the routines of components as coroutines: a new one goes up to its first wait at once, and
 * is continued by a pass over the list when that wait is over, or directly by a `Wake`. Both ways
 * lead through `resume`, which runs the innermost coroutine, then ends the routine and counts down
 * its caller, or starts the parts it asked for. Ending only sets a flag; `sweep` destroys what is
 * flagged and off the stack. The list stays in the order of the numbers, which `goOn` and `stop`
 * rely on.
 */
#include "engine/object/Routines.h"

#include <algorithm>

#include "engine/object/Later.h"
#include "engine/object/World.h"

int Routines::begin(Component& owner, Routine routine, Running* caller) {
    const int number = next_++;
    // For an owner that has ended, the routine is destroyed without having run, and its number
    // matches nothing.
    if (!owner.isAlive()) return number;
    Running& running = all_.emplace_back(number, &owner, std::move(routine));
    running.caller = caller;
    running.routine.handle_.promise().task = &running.task;
    running.task.number = number;
    running.task.innermost = running.routine.handle_;
    resume(running);
    return number;
}

void Routines::resume(Running& running) {
    /// A routine that throws is over, wherever the exception is caught.
    struct Inside {
        Running& running;
        bool isThrough = false;
        explicit Inside(Running& one) : running(one) { running.inside = true; }
        ~Inside() {
            running.inside = false;
            if (!isThrough) running.stopped = true;
        }
    };
    {
        Inside inside(running);
        running.task.innermost.resume();
        // Thrown while the guard is in place, so that the routine is marked as stopped before the
        // exception leaves.
        if (running.task.thrown) std::rethrow_exception(std::exchange(running.task.thrown, {}));
        inside.isThrough = true;
    }
    running.since = Game::current().steps();
    if (running.stopped) return;
    if (running.routine.handle_.done()) {
        running.stopped = true;
        if (running.caller && --running.caller->partsLeft == 0) resume(*running.caller);
    } else if (!running.task.parts.empty()) {
        auto parts = std::exchange(running.task.parts, {});
        // Set in full before the first part begins: with three that end at once it goes 3, 2, 1,
        // 0, and only the last continues the caller.
        running.partsLeft = parts.size();
        for (Routine& part : parts)
            if (!running.stopped) begin(*running.owner, std::move(part), &running);
    }
}

Routines::Running* Routines::find(int number) {
    const auto running = std::ranges::find(all_, number, &Running::number);
    const bool waits = running != all_.end() && !running->stopped && running->owner->isAlive();
    return waits ? &*running : nullptr;
}

void Routines::wake(int number) {
    Running* running = find(number);
    if (running && !running->inside) resume(*running);
}

void Routines::endWithCallers(int number) {
    Running* running = find(number);
    if (!running) return;
    while (running->caller) running = running->caller;
    // If 6 and 7 are parts of routine 5, ending 7 stops 5, and with it both parts.
    stop(*running->owner, running->number);
}

void Routines::stop(const Component& owner, int number) {
    for (Running& running : all_)
        if (running.owner == &owner && (running.number == number || (running.caller && running.caller->stopped)))
            running.stopped = true;  // a part always comes after its caller in the list
}

void Routines::stopAll(const Component& owner) {
    for (Running& running : all_)
        if (running.owner == &owner) running.stopped = true;
}

void Routines::goOn(bool endOfFrame) {
    // Routines that start meanwhile have already run up to their first wait: they continue in the next frame.
    const int newest = next_;
    for (Running& running : all_) {
        if (running.number >= newest) break;
        // Comes before any use of `wait`, since in a finished routine the object it pointed to is
        // already destroyed.
        if (running.stopped || running.inside || !running.owner->isAlive()) continue;
        if (running.task.wait->atEndOfFrame() != endOfFrame) continue;
        // A `NextFrame` begun in step 41 ends in 42 at the earliest, but an `EndOfFrame` may still
        // end in 41.
        if (!endOfFrame && running.since == Game::current().steps()) continue;
        if (running.task.wait->isOver()) resume(running);
    }
    sweep();
}

void Routines::sweep() {
    std::erase_if(all_, [](const Running& running) { return running.stopped && !running.inside; });
}

void Routines::bury() {
    for (Running& running : all_)
        if (!running.owner->isAlive()) running.stopped = true;
    sweep();
}

// The number is looked up on each call, so a call after the routine's end does nothing.
void Wake::operator()() const { Game::current().world().routines_.wake(routine_); }
void Wake::never() const { Game::current().world().routines_.endWithCallers(routine_); }

namespace {

/// Hands the parts to the scheduler, which continues the routine when the last of them ends.
class Parts final : public Wait {
public:
    explicit Parts(std::vector<Routine> parts) : parts_(std::move(parts)) {}
    bool isOver() override { return false; }
    void await_suspend(std::coroutine_handle<Routine::promise_type> routine) {
        Wait::await_suspend(routine);
        // Only left here, since this routine is still suspending; `resume` begins them once it has
        // control again.
        routine.promise().task->parts = std::move(parts_);
    }

private:
    std::vector<Routine> parts_;
};

}  // namespace

Routine all(std::vector<Routine> parts) {
    // With no parts, nothing would ever count down to zero and continue the routine.
    if (!parts.empty()) co_await Parts(std::move(parts));
}

Seconds::Seconds(float seconds) : due_(Game::current().time() + static_cast<double>(seconds)) {}

bool Seconds::isOver() {
    // A wait that is due at 10.5 is over at 10.49995.
    constexpr double rounding = 1e-4;  // seconds; allows for rounding errors
    return Game::current().time() + rounding >= due_;
}
