/*
 * Sets developers' switches by name. A table built at compile time pairs the name of a bool member
 * with a function that writes it into the shared object of its class, and `setSwitch` looks a name
 * up there and calls that function.
 */
#include "tests/driver/Switches.h"

#include <algorithm>
#include <iterator>

#include "engine/base/TypeName.h"
#include "game/core/debug/Debugger.h"
#include "game/core/debug/KqLog.h"

namespace {

struct Switch {
    std::string_view name;
    void (*set)(bool isOn);
};

// The unnamed parameter only lets the compiler deduce T from a member pointer, so a row names the
// member alone. T must offer `shared()`.
template <class T>
T& ownerOf(bool T::*) {
    return T::shared();
}
template <auto member>
consteval Switch of() {
    // The member is a template argument, so the lambda captures nothing and converts to the plain
    // function pointer in `Switch`.
    return {enumeratorName<member>(), [](bool isOn) { ownerOf(member).*member = isOn; }};
}

constexpr Switch switches[]{
    of<&KqDebug::LOGIC_NOT_SEND_63>(),
    of<&KqDebug::TEST_TRUE>(),
    of<&KqDebug::OPEN_ALL_FIGHT_AREA>(),
    of<&KqDebug::SHOW_LOG_KQ_PANEL>(),
    of<&KqDebug::TEST_BATTALE_SCORE>(),
    of<&KqDebug::TEST_NEW_HERO_LOGIC_1220_TEST>(),
    of<&KqDebug::KILL_AI_LOGIC>(),
    of<&KqDebug::KILL_BROADCAST_LOGIC>(),
    of<&KqDebug::NOT_AI>(),
    of<&KqDebug::FIX_WEAPON_POSITION>(),
    of<&KqDebug::TEST_NEW_HERO_LOGIC_1220>(),
    of<&KqDebug::TEST_CAN_USE_ALL_HERO>(),
    of<&KqDebug::TEST_UP_LEVEL_USE_SKILL>(),
    of<&KqDebug::NEW_AI_HERO_LOGIC>(),
    of<&KqDebug::kq_test_loadConfig>(),
    of<&KqDebug::kq_test_protocol_UpdateTips2>(),
    of<&KqDebug::kq_test_protocol_SyncData>(),
    of<&KqDebug::RUN_LOOP_LOGIC>(),
    of<&KqDebug::kq_test_SHOW_SevenLogic>(),
    of<&KqDebug::kq_test_marquee>(),
    of<&KqDebug::kq_test_loadUpdateTips>(),
    of<&KqDebug::TEST_FALSE>(),
    of<&Debugger::ifLog>(),
    of<&Debugger::ifStartUIShowTesting>(),
    of<&Debugger::ifShowGUI>(),
    of<&Debugger::ifShowSkill>(),
    of<&Debugger::ifUnlockSkinGoldArena>(),
    of<&Debugger::isShowServerList>(),
    of<&KqLog::TEST_BATTLE_CREATE_ROLE>(),
    of<&KqLog::TEST_BATTLE_CREATE_ROLE_OF_SELF>(),
    of<&KqLog::TEST_BATTLE_CREATE_ROLE_OF_OTHER>(),
};

}  // namespace

bool setSwitch(std::string_view name, bool isOn) {
    // The match is exact and the first row wins, so names must be unique in the table.
    const auto known = std::ranges::find(switches, name, &Switch::name);
    if (known == std::end(switches)) return false;
    known->set(isOn);
    return true;
}
