#include "engine/object/Calls.h"

#include <algorithm>

// Seconds are whole steps only up to rounding: a call is due when its step is, not the one after.
constexpr double rounding = 1e-4;

void Calls::add(Component& owner, double due, float period, MethodId id, std::function<void()> what) {
    calls_.push_back({due, next_++, &owner, period, id, std::move(what)});
}

void Calls::cancel(const Component& owner, const MethodId* id) {
    for (Call& call : calls_)
        if (call.owner == &owner && (!id || call.id == *id)) call.cancelled = true;
}

bool Calls::isPending(const Component& owner, const MethodId& id) const {
    return std::ranges::any_of(
        calls_, [&](const Call& call) { return call.owner == &owner && call.id == id && !call.cancelled; });
}

void Calls::makeDue(double now) {
    std::vector<std::pair<double, std::uint64_t>> due;
    for (const Call& call : calls_)
        if (!call.cancelled && call.due <= now + rounding) due.emplace_back(call.due, call.number);
    std::ranges::sort(due);
    for (const auto& [time, number] : due) {
        // Calls may add and cancel others: the list is asked afresh each time. It stays in the order of the numbers.
        const auto call = std::ranges::lower_bound(calls_, number, {}, &Call::number);
        if (call->cancelled || !call->owner->isAlive()) continue;
        const auto what = call->what;
        if (call->period > 0)
            call->due += call->period;
        else
            call->cancelled = true;
        what();
    }
    std::erase_if(calls_, &Call::cancelled);
}

void Calls::bury() {
    std::erase_if(calls_, [](const Call& call) { return !call.owner->isAlive(); });
}
