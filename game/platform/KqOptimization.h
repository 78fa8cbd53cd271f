#pragma once
#include <string>
#include <string_view>

#include "game/core/debug/ToolBox.h"

/// Actions that happen once a day when connecting to the server, and related switches. As a component, it lets
/// developers test the saved day.
class KqOptimization : public ToolBox<KqOptimization> {
public:
    static constexpr const char* KEY_GAME_CONFIG_DAY = "KEY_GAME_CONFIG_DAY";
    static constexpr const char* KEY_SEND_PROTOCOL_63 = "KEY_SEND_PROTOCOL_63";
    static constexpr bool NEW_CARD_ACTIVITY = true;  ///< the new-player card is offered to the player
    static constexpr int GET_SYCH_INVITATION_TIME_DEFAINT = 10, GET_SYCH_INVITATION_TIME_OPTIMIZATION = 15;
    static constexpr bool IS_OPTIMIZATION_GET_SYCH_INVITATION_TIME = false;
    static constexpr bool FIX_BUG_CLEAR_KILL_NUM_LOGIC = true, NEW_ARROW_LOGIC = true, NEW_ARROW_LOGIC_EFFECT = true;

    /// Today as "2026-03-01", the format of all saved days.
    static std::string getCurDayStrig();

    // Each daily action has a key, under which its last day is saved.
    static bool isToday(std::string_view key);
    static void setToday(std::string_view key);

    // The day on which the server last sent its configuration
    static void setGameConfigDay();
    static std::string getGameConfigDay();
    static bool isCurDayLogic() { return getGameConfigDay() == getCurDayStrig(); }
    static void delGameConfigDay() { DeleteKey(KEY_GAME_CONFIG_DAY); }

    /// Whether the configuration is requested at all; developers may turn this off.
    static bool IsSendProtocol63();
    static void SetSendProtocol63(bool send);
    static void DeleteKey(std::string_view key);

    /// Seconds between two checks for invitations.
    static constexpr int GetSychInvitationNoticeTime() {
        return IS_OPTIMIZATION_GET_SYCH_INVITATION_TIME ? GET_SYCH_INVITATION_TIME_OPTIMIZATION
                                                        : GET_SYCH_INVITATION_TIME_DEFAINT;
    }

    static std::span<const Tool> tools();

    // Kept for others: the game itself calls none of these
    static void DeleteSendProtocol63() { DeleteKey(KEY_SEND_PROTOCOL_63); }
};
