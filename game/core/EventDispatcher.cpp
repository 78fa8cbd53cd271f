#include "game/core/EventDispatcher.h"

#include "game/core/debug/Debugger.h"

/// Compilers put the template argument into the function's name: "... [with EventNameList event = eEventTest; ...]".
template <EventNameList event>
static constexpr std::string_view written() {
    constexpr std::string_view function = __PRETTY_FUNCTION__, mark = "event = ";
    constexpr std::size_t first = function.find(mark) + mark.size();
    return function.substr(first, function.find_first_of(";]", first) - first);
}

static std::string_view nameOf(EventNameList event) {
    static constexpr auto names = []<int... number>(std::integer_sequence<int, number...>) {
        return std::array{written<static_cast<EventNameList>(number)>()...};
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
