#include "engine/object/Routines.h"

#include "engine/object/Game.h"

int Routines::begin(Component& owner, Routine routine) {
    const int number = next_++;
    if (!owner.isAlive()) return number;
    Running& running = all_.emplace_back(number, &owner, std::move(routine));
    running.routine.handle_.promise().task = &running.task;
    running.task.innermost = running.routine.handle_;
    resume(running);
    return number;
}

void Routines::resume(Running& running) {
    running.inside = true;
    running.task.innermost.resume();
    running.inside = false;
    running.since = Game::current().steps();
    if (running.routine.handle_.done()) running.stopped = true;
}

void Routines::stop(const Component& owner, int number) {
    for (Running& running : all_)
        if (running.owner == &owner && running.number == number) running.stopped = true;
}

void Routines::stopAll(const Component& owner) {
    for (Running& running : all_)
        if (running.owner == &owner) running.stopped = true;
}

void Routines::goOn(bool endOfFrame) {
    // What begins meanwhile has run up to its first wait already: it goes on in the next frame.
    const int newest = next_;
    for (Running& running : all_) {
        if (running.number >= newest) break;
        if (running.stopped || running.inside || !running.owner->isAlive()) continue;
        if (running.task.wait->atEndOfFrame() != endOfFrame) continue;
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

Seconds::Seconds(float seconds) : due_(Game::current().time() + static_cast<double>(seconds)) {}

bool Seconds::isOver() {
    constexpr double rounding = 1e-4;  // as for calls
    return Game::current().time() + rounding >= due_;
}
