#pragma once
#include <string>
#include <string_view>

#include "game/core/Singleton.h"
#include "game/core/text/Json.h"

/// The developer log, off in releases, with the switches that developers set and what the client tells the server about
/// itself.
class Debugger : public Shared<Debugger> {
public:
    bool ifLog = false;
    bool ifStartUIShowTesting = false;   ///< a test player also gets a bot controller
    bool ifShowGUI = false;              ///< the network overlay
    bool ifShowSkill = false;            ///< the skill test input
    bool ifUnlockSkinGoldArena = false;  ///< every arena and every hero counts as unlocked
    bool isShowServerList = false;
    std::string os = "android";
    std::string cv = "1.0.56";
    int systemType = 0;

    static void Log(std::string_view message) {
        if (shared().ifLog) Game::current().log().info(message);
    }
    static void LogError(std::string_view message) {
        if (shared().ifLog) Game::current().log().error(message);
    }
};

/// Build switches, checked by the features they affect. Those that nothing sets are part of the released behaviour.
class KqDebug : public Shared<KqDebug> {
public:
    bool LOGIC_NOT_SEND_63 = false;
    bool TEST_TRUE = false;
    bool OPEN_ALL_FIGHT_AREA = false;
    bool SHOW_LOG_KQ_PANEL = false;
    bool TEST_BATTALE_SCORE = false;
    bool TEST_NEW_HERO_LOGIC_1220_TEST = false;
    bool KILL_AI_LOGIC = false;
    bool KILL_BROADCAST_LOGIC = false;
    bool NOT_AI = false;
    bool FIX_WEAPON_POSITION = true;
    float FIX_WEAPON_POSITION_VALUE = 0.01f;
    bool TEST_NEW_HERO_LOGIC_1220 = true;
    bool TEST_CAN_USE_ALL_HERO = false;
    bool TEST_UP_LEVEL_USE_SKILL = false;
    bool NEW_AI_HERO_LOGIC = true;
    bool kq_test_loadConfig = true;
    bool kq_test_protocol_UpdateTips2 = true;
    bool kq_test_protocol_SyncData = true;
    bool RUN_LOOP_LOGIC = true;
    bool kq_test_SHOW_SevenLogic = false;
    bool kq_test_marquee = false;
    bool kq_test_loadUpdateTips = false;
    bool TEST_FALSE = false;

    // The prefix makes traced lines easy to find in a long log
    static std::string GetLog(std::string_view text) { return "跟踪日志 " + std::string(text); }
    static std::string GetLogError(std::string_view text) { return GetLog(text); }
    static void Log(std::string_view text) { Game::current().log().info("跟踪日志" + std::string(text)); }
    static void LogError(std::string_view text) { Log(text); }

    static std::string GetDebugTime();
    /// The members of an object, one per line, each followed by the members of any object it contains.
    static std::string getJsonDataMessage(const Json& data);

    // Kept for others: the game itself calls none of these
    static void DebugTime(std::string_view msg = {}) { Game::current().log().error(std::string(msg) + GetDebugTime()); }
};
