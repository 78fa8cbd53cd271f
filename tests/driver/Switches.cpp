#include "tests/driver/Switches.h"

#include <algorithm>
#include <iterator>

#include "engine/base/TypeName.h"
#include "game/core/Debugger.h"

namespace {

struct Switch {
    std::string_view name;
    void (*set)(bool isOn);
};

template <auto member>
consteval Switch of(void (*set)(bool)) {
    return {enumeratorName<member>(), set};
}
template <bool KqDebug::*member>
consteval Switch debug() {
    return of<member>([](bool isOn) { KqDebug::shared().*member = isOn; });
}

constexpr Switch switches[]{
    debug<&KqDebug::LOGIC_NOT_SEND_63>(),
    debug<&KqDebug::TEST_TRUE>(),
    debug<&KqDebug::OPEN_ALL_FIGHT_AREA>(),
    debug<&KqDebug::SHOW_LOG_KQ_PANEL>(),
    debug<&KqDebug::TEST_BATTALE_SCORE>(),
    debug<&KqDebug::TEST_NEW_HERO_LOGIC_1220_TEST>(),
    debug<&KqDebug::KILL_AI_LOGIC>(),
    debug<&KqDebug::KILL_BROADCAST_LOGIC>(),
    debug<&KqDebug::NOT_AI>(),
    debug<&KqDebug::FIX_WEAPON_POSITION>(),
    debug<&KqDebug::TEST_NEW_HERO_LOGIC_1220>(),
    debug<&KqDebug::NEW_AI_HERO_LOGIC>(),
    debug<&KqDebug::kq_test_loadConfig>(),
    debug<&KqDebug::kq_test_protocol_UpdateTips2>(),
    debug<&KqDebug::kq_test_protocol_SyncData>(),
    debug<&KqDebug::RUN_LOOP_LOGIC>(),
    debug<&KqDebug::kq_test_SHOW_SevenLogic>(),
    debug<&KqDebug::kq_test_marquee>(),
    debug<&KqDebug::kq_test_loadUpdateTips>(),
    debug<&KqDebug::TEST_FALSE>(),
};

}  // namespace

bool setSwitch(std::string_view name, bool isOn) {
    const auto known = std::ranges::find(switches, name, &Switch::name);
    if (known == std::end(switches)) return false;
    known->set(isOn);
    return true;
}
