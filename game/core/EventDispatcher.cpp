/*
 * Calls the listeners of an event, and logs the event's name when a removal finds no entry for it.
 */
#include "game/core/EventDispatcher.h"

#include "engine/base/TypeName.h"
#include "game/core/debug/Debugger.h"

static std::string_view nameOf(EventNameList event) {
    // Built at compile time by counting from 0, so the enumerators must have no gaps and
    // eEventRefreshAvoidAdIcon must stay the last.
    static constexpr auto names = []<int... number>(std::integer_sequence<int, number...>) {
        return std::array{enumeratorName<static_cast<EventNameList>(number)>()...};
    }
    (std::make_integer_sequence<int, eEventRefreshAvoidAdIcon + 1>());
    return names[event];
}

bool EventDispatcher::InvokeEvent(EventNameList event, Data data) {
    const auto entry = events_.find(event);
    if (entry == events_.end() || entry->second.empty()) return false;
    entry->second(data);
    return true;
}

void EventDispatcher::tellMissing(EventNameList event) {
    Debugger::Log("EventDispatch Warnning... [" + std::string(nameOf(event)) + "] is already Remove!");
}
