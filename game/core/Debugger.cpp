/*
 * Makes text for logs from the time and from JSON, and the resource path of a skin.
 */
#include "game/core/Debugger.h"

#include "game/core/JsonObject.h"
#include "game/core/TimeHelper.h"
#include "game/data/ConditionManager.h"

std::string KqDebug::GetDebugTime() { return TimeHelper::getCurTimeString(); }

std::string KqDebug::getJsonDataMessage(const Json& data) {
    std::string text;
    for (const auto& [key, value] : data.items()) {
        // A nested object appears twice: whole on its own line, then member by member below,
        // without indentation.
        text += key + " : " + textOf(value) + "\r\n";
        if (value.is_object()) text += getJsonDataMessage(value);
    }
    return text;
}

std::string KqDebug::getSkinPath(int skinId) {
    const auto& rows = ConditionManager::Instance()->getSkinConfigItem();
    const auto row = std::ranges::find_if(rows, [=](const auto& one) { return one.id == skinId; });
    // Without a row, or with "-1" as its name, skin 7 gives "player/skin/pp7".
    const bool named = row != rows.end() && row->prefabName != "-1";
    return "player/skin/pp" + (named ? row->prefabName : std::to_string(skinId));
}
