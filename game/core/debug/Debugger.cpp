/*
 * Turns JSON into readable text by recursion. A nested object appears whole after its key, then
 * member by member without indentation; objects inside arrays are not expanded.
 */
#include "game/core/debug/Debugger.h"

#include "game/core/TimeHelper.h"
#include "game/core/text/JsonObject.h"

std::string KqDebug::GetDebugTime() { return TimeHelper::getCurTimeString(); }

std::string KqDebug::getJsonDataMessage(const Json& data) {
    std::string text;
    for (const auto& [key, value] : data.items()) {
        text += key + " : " + textOf(value) + "\r\n";
        if (value.is_object()) text += getJsonDataMessage(value);
    }
    return text;
}
