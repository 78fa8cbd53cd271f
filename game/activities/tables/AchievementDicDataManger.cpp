/*
 * Reads the goals from a table when they are first asked for, and keeps them by `achievementId`.
 */
#include "game/activities/tables/AchievementDicDataManger.h"

#include "game/core/SingletonMade.h"
#include "game/core/text/Table.h"

template class Singleton<AchievementDicDataManger>;

using Item = AchievementDicItem;
static constexpr std::tuple columns{key(4, &Item::achievementId),      column(5, &Item::achievementType),
                                    column(6, &Item::requireNum),      column(7, &Item::activityId),
                                    column(8, &Item::rewardStr),       column(9, &Item::achievementName),
                                    column(10, &Item::achievementDesc)};

const std::vector<Item>& AchievementDicDataManger::GetAllAchievementDicItemData() {
    // `from` reads only while there are no rows, so a goal put in beforehand keeps the table from
    // being read.
    return rows_.from<Table>("CSV/achievement_config", columns);
}
