/*
 * Copies the template of each developer tool into a display if its switch is on at the time of the
 * call; later changes need another call.
 */
#include "game/devtools/showTools.h"

#include "engine/object/Template.h"
#include "game/core/debug/Debugger.h"

void showTools(Object& display) {
    const std::pair<bool, TemplateName> tools[]{
        {KqDebug::shared().SHOW_LOG_KQ_PANEL, "prefab/devtools/TestPages"_template},
        {Debugger::shared().ifShowSkill, "prefab/devtools/SkillInput"_template},
        {Debugger::shared().isShowServerList, "prefab/devtools/ServerList"_template}};
    for (const auto& [isOn, path] : tools)
        if (isOn) Game::current().part<Templates>().copy(path, &display);
}
