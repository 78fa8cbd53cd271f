/*
 * Looks up what sets the festivals apart in a fixed table. `find` searches it by number, `of` adds
 * a fallback for callers that need a row in any case, and `counting` starts from a kind of match
 * and asks `AllActivityVarSystem` which activity belongs to it. The table is constant, so the
 * pointers and references handed out stay good for the whole run of the program.
 */
#include "game/activities/Festival.h"

#include <algorithm>

#include "game/activities/AllActivityVarSystem.h"
#include "game/data/ActivityConstant.h"
#include "game/platform/KqTK.h"

// The weekend's row has to stay first, because `of` falls back to `festivals[0]`. A row may leave
// out fields that have a default: Christmas gives no `box`, so that name stays empty, and only New
// Year turns `isOnTimedBoard` off. The fields that are written have to follow the order of their
// declaration, as C++ asks of designated initialisers.
constexpr Festival festivals[]{
    {.number = ActivityConstant::WEEKEND_ACTIVITY_TYPE,
     .isWeekly = true,
     .name = "weekend_activity"_tid,
     .story = "weekend_activity_dsc"_tid,
     .rules = "weekend_acticity_des"_tid,
     .sign = "601"_picture,
     .tab = "button_blue"_picture,
     .land = "prefab/festivals/WeekendLand"_template,
     .stall = "prefab/festivals/WeekendStall"_template,
     .points = "points_weekend"_picture,
     .medal = "601"_picture,
     .earned = "weekend_activity_score"_tid,
     .machine = "card_blue"_picture,
     .window = "egg_window_sea"_picture,
     .hasBlueLamps = true,
     .eggs = "weekend_broadcast"_tid,
     .reports = {.seen = KqTK::TKE_1220_WEEKEND_LABEL_CLICK,
                 .swapped = KqTK::TKE_1220_WEEKEND_ITEM_CLICK,
                 .egg = KqTK::TKE_1220_NIU_WEEKEND_ONCE,
                 .tenEggs = KqTK::TKE_1220_NIU_WEEKEND_TEN,
                 .box = "周末扭蛋",
                 .timed = KqTK::TKE_1220_SCORE_WEKKEND_LIMTED_NEW,
                 .team5v5 = KqTK::TKE_1220_SCORE_WEKKEND_5V5_NEW,
                 .royale = KqTK::TKE_1220_SCORE_WEKKEND_BATTEL_NEW}},
    {.number = ActivityConstant::DOUBLE_ACTIVITY_TYPE,
     .name = "double_egg_activity"_tid,
     .story = "chrimas_activity_dsc"_tid,
     .rules = "egg_activity_des"_tid,
     .sign = "602"_picture,
     .tab = "button_purple"_picture,
     .land = "prefab/festivals/ChristmasLand"_template,
     .stall = "prefab/festivals/ChristmasStall"_template,
     .points = "points_christmas"_picture,
     .medal = "602"_picture,
     .earned = "double_egg_score"_tid,
     .machine = "card_purple"_picture,
     .window = "egg_window_plum"_picture,
     .eggs = "christmas_broadcast"_tid,
     .reports = {.seen = KqTK::TKE_1220_CHRISMAS_LABEL_CLICK,
                 .swapped = KqTK::TKE_1220_CHRISMAS_ITEM_CLICK,
                 .egg = KqTK::TKE_1220_NIU_CHRISTMAS_ONCE,
                 .tenEggs = KqTK::TKE_1220_NIU_CHRISTMAS_TEN,
                 .timed = KqTK::TKE_1220_SCORE_CRISTMAS_LIMTED_NEW,
                 .team5v5 = KqTK::TKE_1220_SCORE_CRISTMAS_5V5_NEW,
                 .royale = KqTK::TKE_1220_SCORE_CRISTMAS_BATTEL_NEW}},
    {.number = ActivityConstant::NEW_YEAR_ACTIVITY_TYPE,
     .name = "new_year_activity_desc"_tid,
     .story = "new_year_ads_desc"_tid,
     .rules = "new_year_activity_rule_desc"_tid,
     .sign = "titleSprite"_picture,
     .tab = "button_red"_picture,
     .land = "prefab/festivals/NewYearLand"_template,
     .stall = "prefab/festivals/NewYearStall"_template,
     .points = "points_new_year"_picture,
     .medal = "603"_picture,
     .earned = "new_year_score_desc"_tid,
     .isOnTimedBoard = false,
     .machine = "card_red"_picture,
     .window = "egg_window_ruby"_picture,
     .eggs = "new_year_broadcast"_tid,
     .reports = {.seen = KqTK::TKE_1220_NEW_YEAR_LABEL_CLICK,
                 .swapped = KqTK::TKE_1220_NEW_YEAR_ITEM_CLICK,
                 .egg = KqTK::TKE_1220_NEW_YEAR_ONCE,
                 .tenEggs = KqTK::TKE_1220_NEW_YEAR_TEN,
                 .box = "新年扭蛋",
                 .timed = KqTK::TKE_1220_SCORE_NEW_YEAR_LIMTED_NEW,
                 .team5v5 = KqTK::TKE_1220_SCORE_NEW_YEAR_5V5_NEW,
                 .royale = KqTK::TKE_1220_SCORE_NEW_YEAR_BATTEL_NEW}},
};

const Festival* Festival::find(int number) {
    // Compares the rows in order, so of two rows with the same number the first would win.
    const auto* festival = std::ranges::find(festivals, number, &Festival::number);
    return festival == std::end(festivals) ? nullptr : festival;
}

const Festival& Festival::of(int number) {
    const Festival* known = find(number);
    return known ? *known : festivals[0];
}

// Null has two causes: the activity told for this match is not open, or it is open under a number
// without a row. `find` is used here instead of `of`, since the fallback would credit the points
// of an unknown activity to the weekend.
const Festival* Festival::counting(int match) {
    const AllActivityVarItem& told = AllActivityVarSystem::Instance()->GetAllActivityVarItemOfActivityGameType(match);
    return told.IsActivityOpen() ? find(told.activityId) : nullptr;
}
