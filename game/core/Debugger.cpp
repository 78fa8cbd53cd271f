#include "game/core/Debugger.h"

#include "game/data/ConditionManager.h"

std::string KqDebug::getSkinPath(int skinId) {
    const auto& rows = ConditionManager::Instance()->getSkinConfigItem();
    const auto row = std::ranges::find_if(rows, [=](const auto& one) { return one.id == skinId; });
    const bool named = row != rows.end() && row->prefabName != "-1";
    return "player/skin/pp" + (named ? row->prefabName : std::to_string(skinId));
}
