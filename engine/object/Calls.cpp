#include "engine/object/Calls.h"

#include <algorithm>

#include "engine/object/Game.h"

// Calls that are due at the same moment are made in the order in which they were added, in a match as in its replay.
// Adding up seconds could not tell whether two moments are the same, since the rounding depends on how long the game
// has run. So times are whole ticks, each longer than any rounding error.
constexpr std::int64_t ticksPerStep = 100;

static std::int64_t ticksOf(float seconds) {
    return std::llround(static_cast<double>(seconds) * (Game::stepsPerSecond * ticksPerStep));
}

static std::int64_t now() { return static_cast<std::int64_t>(Game::current().steps()) * ticksPerStep; }

void Calls::add(Component& owner, float first, float period, MethodId id, std::function<void()> what) {
    const std::int64_t ticks = period > 0 ? std::max(ticksOf(period), std::int64_t{1}) : 0;
    calls_.push_back({now() + ticksOf(first), next_++, &owner, ticks, id, std::move(what)});
}

void Calls::cancel(const Component& owner, const MethodId* id) {
    for (Call& call : calls_)
        if (call.owner == &owner && (!id || call.id == *id)) call.cancelled = true;
}

bool Calls::isPending(const Component& owner, const MethodId& id) const {
    return std::ranges::any_of(
        calls_, [&](const Call& call) { return call.owner == &owner && call.id == id && !call.cancelled; });
}

void Calls::makeDue() {
    std::vector<std::pair<std::int64_t, std::uint64_t>> due;
    for (const Call& call : calls_)
        if (!call.cancelled && call.due <= now()) due.emplace_back(call.due, call.number);
    std::ranges::sort(due);
    for (const auto& [time, number] : due) {
        // Calls may add and cancel others, so the list is searched again each time. It stays sorted by number.
        const auto call = std::ranges::lower_bound(calls_, number, {}, &Call::number);
        if (call->cancelled || !call->owner->isAlive()) continue;
        const auto what = call->what;
        if (call->period > 0)
            call->due += call->period;
        else
            call->cancelled = true;
        what();
    }
    std::erase_if(calls_, [](const Call& call) { return call.cancelled; });
}

void Calls::bury() {
    std::erase_if(calls_, [](const Call& call) { return !call.owner->isAlive(); });
}
