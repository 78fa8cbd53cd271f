/*
 * Keeps the listeners of a signal in the order they were added and calls them. Entries of
 * destroyed owners are skipped, and cleared out when the next listener is added.
 */
#include "engine/object/Signal.h"

#include <algorithm>

bool Listeners::empty() const {
    return std::ranges::none_of(listeners_, [](const Entry& one) { return static_cast<bool>(one.owner); });
}

void Listeners::keep(Component& owner, Method method, Call call) {
    std::erase_if(listeners_, [](const Entry& old) { return !old.owner; });
    listeners_.push_back({&owner, method, std::move(call)});
}

void Listeners::keep(Component& owner, Method method, void* listener,
                     void (*call)(void* listener, const Method&, void* arguments)) {
    keep(owner, method, [listener, method, call](void* arguments) { call(listener, method, arguments); });
}

bool Listeners::drop(const Component& owner, Method method) {
    for (auto one = listeners_.rbegin(); one != listeners_.rend(); ++one) {
        if (one->owner != &owner || one->method != method) continue;
        // The base of a reverse iterator is the element after it, so one step further gives the
        // entry itself.
        listeners_.erase(std::next(one).base());
        return true;
    }
    return false;
}

void Listeners::tell(void* arguments) const {
    if (listeners_.empty()) return;
    const auto now = listeners_;  // a copy, since a listener may even destroy this signal
    // The owner is checked just before its call, since a listener called earlier may have
    // destroyed it.
    for (const Entry& one : now)
        if (one.owner) one.call(arguments);
}
