/*
 * Keeps the pictures, texts and templates of the known festivals in one table and finds a row by
 * the festival's number.
 */
#include "game/liveops/festival/FestivalLook.h"

#include <algorithm>

#include "game/data/ActivityConstant.h"
#include "game/platform/KqTK.h"

// A new festival needs a row here, or it borrows the look of the first one. The names must stand
// in the order in which the struct declares them. A member that is left out compiles and is simply
// empty, so it is easy to miss.
constexpr FestivalLook looks[]{
    {.festival = ActivityConstant::WEEKEND_ACTIVITY_TYPE,
     .seen = KqTK::TKE_1220_WEEKEND_LABEL_CLICK,
     .name = "weekend_activity"_tid,
     .story = "weekend_activity_dsc"_tid,
     .rules = "weekend_acticity_des"_tid,
     .sign = "601"_picture,
     .tab = "button_blue"_picture,
     .points = "points_weekend"_picture,
     .land = "prefab/festivals/WeekendLand"_template,
     .stall = "prefab/festivals/WeekendStall"_template,
     .machine = "card_blue"_picture,
     .window = "egg_window_sea"_picture,
     .eggs = "weekend_broadcast"_tid},
    {.festival = ActivityConstant::DOUBLE_ACTIVITY_TYPE,
     .seen = KqTK::TKE_1220_CHRISMAS_LABEL_CLICK,
     .name = "double_egg_activity"_tid,
     .story = "chrimas_activity_dsc"_tid,
     .rules = "egg_activity_des"_tid,
     .sign = "602"_picture,
     .tab = "button_purple"_picture,
     .points = "points_christmas"_picture,
     .land = "prefab/festivals/ChristmasLand"_template,
     .stall = "prefab/festivals/ChristmasStall"_template,
     .machine = "card_purple"_picture,
     .window = "egg_window_plum"_picture,
     .eggs = "christmas_broadcast"_tid},
    {.festival = ActivityConstant::NEW_YEAR_ACTIVITY_TYPE,
     .seen = KqTK::TKE_1220_NEW_YEAR_LABEL_CLICK,
     .name = "new_year_activity_desc"_tid,
     .story = "new_year_ads_desc"_tid,
     .rules = "new_year_activity_rule_desc"_tid,
     .sign = "titleSprite"_picture,
     .tab = "button_red"_picture,
     .points = "points_new_year"_picture,
     .land = "prefab/festivals/NewYearLand"_template,
     .stall = "prefab/festivals/NewYearStall"_template,
     .machine = "card_red"_picture,
     .window = "egg_window_ruby"_picture,
     .eggs = "new_year_broadcast"_tid},
};

const FestivalLook& FestivalLook::of(int festival) {
    const auto* look = std::ranges::find(looks, festival, &FestivalLook::festival);
    // The first row serves unknown numbers, so it has to stay that of the weekend. The reference
    // points into the constant table and stays valid as long as the program runs.
    return look == std::end(looks) ? looks[0] : *look;
}
