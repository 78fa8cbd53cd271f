/*
 * Keeps one list of the functions that want the sync reply, sorted by step and then by member
 * names. Static `AtSync` objects fill it, and `handOn` walks it in order.
 */
#include "game/data/AtSync.h"

#include <algorithm>

#include "game/core/debug/Debugger.h"

namespace {
struct Entry {
    SyncStep step;
    std::string_view names;
    std::function<void(const Json&)> call;
};

/// Filled by static objects before `main`.
std::vector<Entry>& entries() {
    // Created on first use, so it exists whichever file's static objects are initialised first.
    static std::vector<Entry> all;
    return all;
}
}  // namespace

AtSync::AtSync(SyncStep step, std::string_view names, std::function<void(const Json&)> call) {
    const auto key = [](const Entry& entry) { return std::pair(entry.step, entry.names); };
    auto& all = entries();
    all.insert(std::ranges::upper_bound(all, std::pair(step, names), {}, key), {step, names, std::move(call)});
}

void AtSync::handOn(const Json& reply, SyncStep from, SyncStep to) {
    // Both ends of the range are included.
    for (const Entry& entry : entries())
        if (entry.step >= from && entry.step <= to) entry.call(reply);
}

void AtSync::tellMissed(const record::Missed& missed) {
    for (const auto name : missed.unfit) Game::current().log().error("profile sync: unusable " + std::string(name));
    for (const auto name : missed.absent) Debugger::Log("profile sync: no " + std::string(name));
}
