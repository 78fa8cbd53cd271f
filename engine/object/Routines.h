#pragma once
#include <list>

#include "engine/object/Component.h"

/// Keeps every running routine and continues those whose wait is over.
class Routines {
public:
    int begin(Component& owner, Routine routine) { return begin(owner, std::move(routine), nullptr); }
    void stop(const Component& owner, int number);
    void stopAll(const Component& owner);
    void goOn(bool endOfFrame);
    // Used by `Wake`
    void wake(int number);
    void endWithCallers(int number);
    /// Ends the routines of destroyed components, before their memory is freed.
    void bury();

private:
    struct Running {
        int number;
        Component* owner;
        Routine routine;
        Routine::Task task{};
        std::uint64_t since = 0;    // the step in which its wait began: no wait ends in the same step
        Running* caller = nullptr;  // the routine that this one is a part of, and is stopped with
        std::size_t partsLeft = 0;  // its own parts that it still waits for
        bool stopped = false;
        bool inside = false;  // its code is on the stack: it may stop itself, but not be destroyed yet
    };
    Running* find(int number);
    int begin(Component& owner, Routine routine, Running* caller);
    void resume(Running& running);
    void sweep();

    std::list<Running> all_;  // a list, since tasks are pointed to and a routine may start others
    int next_ = 1;
};
