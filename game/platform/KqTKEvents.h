#pragma once
#include <string_view>

/// The names of all events that the game reports to its analytics service. Existing reports depend on the exact texts:
/// some differ from their constants, and some end in a space.
struct KqTKEvents {
    // Matches played today, and on the day before
    static constexpr std::string_view TKE_FIGHT_5v5_TODAY_EVERY_TIMES = "TKE_FIGHT_5v5_TODAY_EVERY_TIMES",
                                      TKE_FIGHT_UNLIMITED_TODAY_EVERY_TIMES = "TKE_FIGHT_UNLIMITED_TODAY_EVERY_TIMES",
                                      TKE_FIGHT_UNLIMITED_LAST_TIME_TIMES = "TKE_FIGHT_UNLIMITED_LAST_TIME_TIMES",
                                      TKE_FIGHT_LIMITED_TODAY_EVERY_TIMES = "TKE_FIGHT_LIMITED_TODAY_EVERY_TIMES",
                                      TKE_FIGHT_LIMITED_LAST_TIME_TIMES = "TKE_FIGHT_LIMITED_LAST_TIME_TIMES",
                                      TKE_FIGHT_TEAM_LIMITED_TODAY_EVERY_TIMES =
                                          "TKE_FIGHT_TEAM_LIMITED_TODAY_EVERY_TIMES ",
                                      TKE_FIGHT_TEAM_LIMITED_LAST_TIME_TIMES =
                                          "TKE_FIGHT_TEAM_LIMITED_LAST_TIME_TIMES ",
                                      TKE_FIGHT_5v5_LAST_TIME_TIMES = "TKE_FIGHT_5v5_LAST_TIME_TIMES",
                                      TKE_FIGHT_ROOM_ELOW_TODAY_EVERY_TIMES = "TKE_FIGHT_ROOM_ELOW_TODAY_EVERY_TIMES",
                                      TKE_FIGHT_ROOM_ELOW_LAST_TIME_TIMES = "TKE_FIGHT_ROOM_ELOW_LAST_TIME_TIMES",
                                      TKE_FIGHT_ROOM_EHIGH_TODAY_EVERY_TIMES = "TKE_FIGHT_ROOM_EHIGH_TODAY_EVERY_TIMES",
                                      TKE_FIGHT_ROOM_EHIGH_LAST_TIME_TIMES = "TKE_FIGHT_ROOM_EHIGH_LAST_TIME_TIMES",
                                      TKE_FIGHT_ROOM_EHOT_TODAY_EVERY_TIMES = "TKE_FIGHT_ROOM_EHOT_TODAY_EVERY_TIMES",
                                      TKE_FIGHT_ROOM_EHOT_LAST_TIME_TIMES = "TKE_FIGHT_ROOM_EHOT_LAST_TIME_TIMES",
                                      TKE_FIGHT_ROOM_EDARK_TODAY_EVERY_TIMES = "TKE_FIGHT_ROOM_EDARK_TODAY_EVERY_TIMES",
                                      TKE_FIGHT_ROOM_EDARK_LAST_TIME_TIMES = "TKE_FIGHT_ROOM_EDARK_LAST_TIME_TIMES",
                                      TKE_FIGHT_BATTLE_ROYALE_TODAY_EVERY_TIMES =
                                          "TKE_FIGHT_BATTLE_ROYALE_TODAY_EVERY_TIMES",
                                      TKE_FIGHT_BATTLE_ROYALE_LAST_TIME_TIMES =
                                          "TKE_FIGHT_BATTLE_ROYALE_LAST_TIME_TIMES ",
                                      TKE_FIGHT_QUALIFY_TODAY_EVERY_TIMES = "TKE_FIGHT_QUALIFY_TODAY_EVERY_TIMES",
                                      TKE_FIGHT_QUALIFY_LAST_TIME_TIMES = "TKE_FIGHT_QUALIFY_LAST_TIME_TIMES";

    // Matches that ended
    static constexpr std::string_view TKE_GAME_OVER_EVENT = "TKE_GAME_OVER_EVENT",
                                      TKE_GAME_OVER_COUNT_OFF_LINE = "TKE_GAME_OVER_COUNT_OFF_LINE",
                                      TKE_GAME_OVER_COUNT_LIMIT_TIME = "TKE_GAME_OVER_COUNT_LIMIT_TIME",
                                      TKE_GAME_OVER_COUNT_ROOM = "TKE_GAME_OVER_COUNT_ROOM",
                                      TKE_GAME_OVER_COUNT_5V5 = "TKE_GAME_OVER_COUNT_5V5",
                                      TKE_GAME_OVER_COUNT_UNLIMITED = "TKE_GAME_OVER_COUNT_UNLIMITED",
                                      TKE_GAME_OVER_COUNT_ROYALE = "TKE_GAME_OVER_COUNT_ROYALE",
                                      TKE_GAME_OVER_COUNT_QUALIFYING = "TKE_GAME_OVER_COUNT_QUALIFYING";

    // Connecting to the server
    static constexpr std::string_view TK_TIME_CONSUME_GET_CDN = "TK_TIME_CONSUME_GET_CDN",
                                      TK_CDN_SUCCESS = "TK_CDN_SUCCESS", TK_CDN_ERROR = "TK_CDN_ERROR",
                                      TK_CDN_ERROR_TIME = "TK_CDN_ERROR_TIME",
                                      TK_CDN_SUCCESS_USE_TIME = "TK_CDN_SUCCESS_USE_TIME",
                                      TK_CDN_PARSE_EXCEPTION = "TK_CDN_PARSE_EXCEPTION",
                                      TK_TIME_CONSUME_PROTOCOL10 = "TK_TIME_CONSUME_PROTOCOL10",
                                      TK_CDN_NOT_SEND_63 = "TK_CDN_NOT_SEND_63",
                                      TK_TIME_CONSUME_UNLIMITED = "TK_TIME_CONSUME_UNLIMITED",
                                      TK_TIME_CONSUME_PROTOCOL40 = "TK_TIME_CONSUME_PROTOCOL40",
                                      TK_TIME_CONSUME_PROTOCOL63 = "TK_TIME_CONSUME_PROTOCOL63",
                                      TK_TIME_CONSUME_START_GAME = "TK_TIME_CONSUME_START_GAME";

    // Money
    static constexpr std::string_view TKE_GAME_BUY = "TKE_GAME_BUY", TKE_GAME_BUY_COUNT = "TKE_GAME_BUY_COUNT",
                                      TKE_GAME_BUY_TEST = "TEST_TKE_GAME_BUY", TKE_BUY_NEW_CARD = "buy_new_card",
                                      TKE_CLICK_6_BUY_FIRSE = "TKE_CLICK_6_BUY_FIRSE",
                                      TKE_FIRST_BUY_PRICE = "TKE_FIRST_BUY_PRICE",
                                      TK_OPEN_DOUBLE_RECHARGE_PANEL = "TK_OPEN_DOUBLE_RECHARGE_PANEL",
                                      TK_DOUBLE_RECHARGE_ACTIVITY = "TK_DOUBLE_RECHARGE_ACTIVITY",
                                      TKE_CLICK_3_BUY = "TKE_CLICK_3_BUY", TKE_CLICK_6_BUY = "TKE_CLICK_6_BUY";

    // Activities and the egg machine
    static constexpr std::string_view TKE_1220_ACTIVITY_PANEL_OPEN = "TKE_1220_ACTIVITY_PANEL_OPEN",
                                      TKE_KILL_NIAN_SHOU = "TKE_KILL_NIAN_SHOU",
                                      TKE_1220_SCORE_WEKKEND_LIMTED_NEW = "TKE_1220_SCORE_WEKKEND_LIMTED_NEW",
                                      TKE_1220_SCORE_WEKKEND_5V5_NEW = "TKE_1220_SCORE_WEKKEND_5V5_NEW",
                                      TKE_1220_SCORE_WEKKEND_BATTEL_NEW = "TKE_1220_SCORE_WEKKEND_BATTEL_NEW",
                                      TKE_1220_SCORE_CRISTMAS_LIMTED_NEW = "TKE_1220_SCORE_CRISTMAS_LIMTED_NEW",
                                      TKE_1220_SCORE_CRISTMAS_5V5_NEW = "TKE_1220_SCORE_CRISTMAS_5V5_NEW",
                                      TKE_1220_SCORE_CRISTMAS_BATTEL_NEW = "TKE_1220_SCORE_CRISTMAS_BATTEL_NEW",
                                      TKE_1220_SCORE_NEW_YEAR_LIMTED_NEW = "TKE_1220_SCORE_NEW_YEAR_LIMTED_NEW",
                                      TKE_1220_SCORE_NEW_YEAR_5V5_NEW = "TKE_1220_SCORE_NEW_YEAR_5V5_NEW",
                                      TKE_1220_SCORE_NEW_YEAR_BATTEL_NEW = "TKE_1220_SCORE_NEW_YEAR_BATTEL_NEW",
                                      TKE_1220_LIMTED_ACTIVITY_CLICK = "TKE_1220_LIMTED_ACTIVITY_CLICK",
                                      TKE_1220_5V5_ACTIVITY_CLICK = "TKE_1220_5V5_ACTIVITY_CLICK",
                                      TKE_1220_BATTEL_ACTIVITY_CLICK = "TKE_1220_BATTEL_ACTIVITY_CLICK",
                                      TKE_1220_MAINPENAL_ACTIVITY_CLICK = "TKE_1220_MAINPENAL_ACTIVITY_CLICK",
                                      TKE_1220_SYNTHESIS_SKIN = "TKE_1220_SYNTHESIS_SKIN",
                                      TKE_NIAN_SHOU_GLOBAL_REWARD = "TKE_NIAN_SHOU_GLOBAL_REWARD",
                                      TKE_NIAN_SHOU_PERSONAL_REWARD = "TKE_NIAN_SHOU_PERSONAL_REWARD",
                                      TKE_1220_LOGIN_NIU_CLICK = "TKE_1220_LOGIN_NIU_CLICK",
                                      TKE_1220_WEEKEND_LABEL_CLICK = "TKE_1220_WEEKEND_LABEL_CLICK",
                                      TKE_1220_CHRISMAS_LABEL_CLICK = "TKE_1220_CHRISMAS_LABEL_CLICK",
                                      TKE_1220_NEW_YEAR_LABEL_CLICK = "TKE_1220_NEW_YEAR_LABEL_CLICK",
                                      TKE_1220_SHOP_TURN_BATTEL = "TKE_1220_SHOP_TURN_BATTEL",
                                      TKE_1220_WEEKEND_ITEM_CLICK = "TKE_1220_WEEKEND_ITEM_CLICK",
                                      TKE_1220_CHRISMAS_ITEM_CLICK = "TKE_1220_CHRISMAS_ITEM_CLICK",
                                      TKE_1220_NEW_YEAR_ITEM_CLICK = "TKE_1220_NEW_YEAR_ITEM_CLICK",
                                      TKE_1220_NIU_WEEKEND_ONCE = "TKE_1220_NIU_WEEKEND_ONCE",
                                      TKE_1220_NIU_WEEKEND_TEN = "TKE_1220_NIU_WEEKEND_TEN",
                                      TKE_1220_NIU_CHRISTMAS_ONCE = "TKE_1220_NIU_CHRISTMAS_ONCE",
                                      TKE_1220_NIU_CHRISTMAS_TEN = "TKE_1220_NIU_CHRISTMAS_TEN",
                                      TKE_1220_NEW_YEAR_ONCE = "TKE_1220_NEW_YEAR_ONCE",
                                      TKE_1220_NEW_YEAR_TEN = "TKE_1220_NEW_YEAR_TEN",
                                      TKE_1220_NIU_WEEKEND_AD = "TKE_1220_NIU_WEEKEND_AD",
                                      TKE_1220_NIU_WEEKEND_COIN = "TKE_1220_NIU_WEEKEND_COIN",
                                      TKE_1220_NIU_TO_COIN = "TKE_1220_NIU_TO_COIN",
                                      TKE_1220_NIU_BUY_DIAMOND = "TKE_1220_NIU_BUY_DIAMOND",
                                      TKE_1220_NIU_COIN_NOTENOUGH = "TKE_1220_NIU_COIN_NOTENOUGH",
                                      TKE_1220_NIU_DIAMOND_NOTENOUGH = "TKE_1220_NIU_DIAMOND_NOTENOUGH",
                                      TKE_1220_NIU_TO_ACTIVITY = "TKE_1220_NIU_TO_ACTIVITY",
                                      TKE_1220_NIU_REWARD = "TKE_1220_NIU_REWARD",
                                      TKE_1220_NIU_CHANGE_REWARD = "TKE_1220_NIU_CHANGE_REWARD",
                                      TKE_EGG_NIU_1220_NUMS = "TKE_EGG_NIU_1220_NUMS",
                                      ONE_EGG_NIU_1220_NUM = "ONE_EGG_NIU_1220_NUM";

    // The lobby, mail and ranks
    static constexpr std::string_view TKE_QUALIFYING_RANK_PER_DAY = "TKE_QUALIFYING_RANK_PER_DAY",
                                      TKE_START_FORCE_LOGIC = "TKE_START_FORCE_LOGIC",
                                      TKE_Force_First_Pay_Panel = "TKE_Force_First_Pay_Panel",
                                      TKE_Force_New_Player_Panel = "TKE_Force_New_Player_Panel",
                                      TKE_FORCE_TO_LIMIT = "TKE_FORCE_TO_LIMIT",
                                      TKE_START_GAME_NUM = "TKE_START_GAME_NUM",
                                      TKE_RECEIVE_EMAIL = "TKE_RECEIVE_EMAIL",
                                      TKE_FIRST_READ_EMAIL = "TKE_FIRST_READ_EMAIL",
                                      TKE_EMAIL_REWARD_RECEIVED = "TKE_EMAIL_REWARD_RECEIVED",
                                      TKE_QUALIFYING_RANK_PER_BATTLE = "TKE_QUALIFYING_RANK_PER_BATTLE";

    // From earlier versions, kept for their reports; nothing sends these now
    static constexpr std::string_view TKE_EMAIL_ICON_CLICK = "TKE_EMAIL_ICON_CLICK",
                                      TKE_MORVEL_GAME_CLICK = "TKE_MORVEL_GAME_CLICK",
                                      TKE_NOTICE_BOARD_CLICK = "TKE_NOTICE_BOARD_CLICK",
                                      TKE_NIAN_SHOU_ICON_CLICK = "TKE_NIAN_SHOU_ICON_CLICK",
                                      TKE_1220_AD_EGG_COUNT = "TKE_1220_AD_EGG_COUNT",
                                      TKE_1220_BUY_EGG_DIAMONDS_COUNT = "TKE_1220_BUY_EGG_DIAMONDS_COUNT",
                                      TKE_1220_NIU_WEEKEND_TEN_NEW = "TKE_1220_NIU_WEEKEND_TEN_NEW",
                                      TKE_1220_NIU_CHRISTMAS_TEN_NEW = "TKE_1220_NIU_CHRISTMAS_TEN_NEW",
                                      TKE_1220_NIU_WEEKEND_ONCE_NEW = "TKE_1220_NIU_WEEKEND_ONCE_NEW",
                                      TKE_1220_NIU_CHRISTMAS_ONCE_NEW = "TKE_1220_NIU_CHRISTMAS_ONCE_NEW",
                                      TKE_AD_VIDEO_OVER_RELIVE = "TKE_AD_VIDEO_OVER_RELIVE",
                                      TKE_AD_VIDEO_OVER_EGG = "TKE_AD_VIDEO_OVER_EGG",
                                      TKE_AD_VIDEO_OVER_GIFT_BOX = "TKE_AD_VIDEO_OVER_GIFT_BOX",
                                      TKE_AD_VIDEO_OVER_THEATE = "TKE_AD_VIDEO_OVER_THEATE",
                                      TKE_AD_AUTO_PLAY_AD = "TKE_AD_AUTO_PLAY_AD",
                                      TKE_INNER_ADVERTISE_TODAY_EVERY_TIMES = "TKE_INNER_ADVERTISE_TODAY_EVERY_TIMES",
                                      TKE_VEDIO_ADVERTISE_TODAY_EVERY_TIMES = "TKE_VEDIO_ADVERTISE_TODAY_EVERY_TIMES",
                                      TKE_INNER_ADVERTISE_LAST_TIME_TIMES = "TKE_INNER_ADVERTISE_LAST_TIME_TIMES",
                                      TKE_VEDIO_ADVERTISE_LAST_TIME_TIMES = "TKE_VEDIO_ADVERTISE_LAST_TIME_TIMES",
                                      TKE_INSERT_ADVERTISE_START = "TKE_INSERT_ADVERTISE_START",
                                      TKE_INSERT_ADVERTISE_START_FROM = "TKE_INSERT_ADVERTISE_START_FROM",
                                      TKE_FIRST_BUY = "TKE_FIRST_BUY",
                                      TKE_CLICK_PLAY_AD_VIDEO = "TKE_CLICK_PLAY_AD_VIDEO",
                                      TKE_VALID_CLICK_PLAY_AD_VIDEO = "TKE_VALID_CLICK_PLAY_AD_VIDEO",
                                      TKE_PLAY_AD_VIDEO_FAIL = "TKE_PLAY_AD_VIDEO_FAIL",
                                      TKE_ADVERTISE_COMPLETE = "TKE_ADVERTISE_COMPLETE",
                                      TKE_ADVERTISE_COMPLETE_OVER_ = "TKE_ADVERTISE_COMPLETE_OVER_",
                                      TKE_1220_NIU_SHOW_AD = "TKE_1220_NIU_SHOW_AD",
                                      TKE_1220_CLICK_WEEKEND_EGG_TYPE_BTN = "TKE_1220_CLICK_WEEKEND_EGG_TYPE_BTN",
                                      TKE_1220_CLICK_DOUBLE_EGG_TYPE_BTN = "TKE_1220_CLICK_DOUBLE_EGG_TYPE_BTN",
                                      TKE_1220_BUY_EGG_COUNT = "TKE_1220_BUY_EGG_COUNT";
};
