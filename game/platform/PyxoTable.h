/*
 * Names the report tables as compile-time string constants, so that callers share one spelling of
 * each instead of repeating the literals.
 */
#pragma once
#include <string_view>

/// The tables of the maker's own reports, for `DeviceHelper::reportPyxo`. Nothing writes to them now.
struct PyxoTable {
    // A constant's name and its text can differ by more than case: VANTRIX_GAMES_TAB is
    // "vantrix_tabshow", and VANTRIX_QUALIFYING_MATCH_TIME is "vantrix_ranking_begin". Search for
    // both when tracing a table. All constants belong to one declaration, so a new one goes before
    // the final semicolon, after a comma. Being static constexpr members they are implicitly
    // inline, and the header can be included in several places without a separate definition. The
    // views point to string literals, which live as long as the program.
    static constexpr std::string_view VANTRIX_GAMES_INNERPUSH = "vantrix_games_innerpush",
                                      VANTRIX_GAMES_TAB = "vantrix_tabshow",
                                      VANTRIX_GAMES_SKILL_OPERATION = "vantrix_skill_operation",
                                      VANTRIX_GAME_REAARD = "vantrix_game_reward",
                                      VANTRIX_HERO_USE = "vantrix_hero_use", VANTRIX_HERO_HAVE = "vantrix_hero_have",
                                      VANTRIX_UPDATE_BOARD = "vantrix_update_board", VANTRIX_RELIVE = "vantrix_revive",
                                      VANTRIX_DIAMOND_USE = "vantrix_diamond_use",
                                      VANTRIX_DIAMOND_GET = "vantrix_diamond_get", VANTRIX_CONFIRM = "vantrix_confirm",
                                      VANTRIX_NOTICE = "vantrix_notice",
                                      VANTRIX_BATTLE_ROYALE_ENTER = "vantrix_battle_royale_enter",
                                      VANTRIX_BATTLE_ROYALE_FINISH = "vantrix_battle_royale_finish",
                                      VANTRIX_NEWUSER_GUIDE = "vantrix_newuser_guide",
                                      VANTRIX_QUALIFYING_MATCH_TIME = "vantrix_ranking_begin",
                                      VANTRIX_QUALIFYING_SCORE = "vantrix_ranking_end",
                                      VANTRIX_GAMEPLAY_DURATION = "vantrix_gameplay_duration",
                                      VANTRIX_CHRISTMAS_LOGIN = "vantrix_login_activity",
                                      VANTRIX_CHRISTMAS_HERO_2 = "vantrix_christmas_hero_2",
                                      VANTRIX_LOGIN_RRWARD = "vantrix_login_reward", VANTRIX_GDPR = "vantrix_gdpr",
                                      VANTRIX_USE_ACTIVITY = "vantrix_use_activity";
};
