#pragma once
#include <string>

#include "game/activities/tables/RowsById.h"
#include "game/data/ActivityConstant.h"

/// One exchange of a festival, as the player stands with it.
struct DoubleEggActivityVarDataItem {
    int exChangeId = 0;
    int exChangeSta = 0;  ///< 1: possible now
    int exchangedNum = 0;
};

/// One achievement of a festival.
struct DoubleEggAchievementVarDataItem {
    int achievementId = 0;
    std::string achievementProgress;
    int achievementStatus = 0;  ///< as ActivityConstant has it
};

/// Rows that are shown by their status.
template <class Row, int Row::*id, int Row::*status>
class ActivityRows : public RowsById<Row, id> {
public:
    /// Those of the first status, then those of the next; others are left out.
    std::vector<Row> inOrder(std::initializer_list<int> statuses) const {
        std::vector<Row> ordered;
        for (const int wanted : statuses)
            std::ranges::copy_if(this->all(), std::back_inserter(ordered),
                                 [=](const Row& row) { return row.*status == wanted; });
        return ordered;
    }
};

using ExchangeRows = ActivityRows<DoubleEggActivityVarDataItem, &DoubleEggActivityVarDataItem::exChangeId,
                                  &DoubleEggActivityVarDataItem::exChangeSta>;
using AchievementRows = ActivityRows<DoubleEggAchievementVarDataItem, &DoubleEggAchievementVarDataItem::achievementId,
                                     &DoubleEggAchievementVarDataItem::achievementStatus>;

/// First what can be claimed, then what is open, then what was claimed.
inline std::vector<DoubleEggAchievementVarDataItem> SortAchievementData(const AchievementRows& rows) {
    return rows.inOrder({ActivityConstant::ACHIEVEMENT_IS_ARRIVED_NO_GET, ActivityConstant::ACHIEVEMENT_IS_NOT_ARRIVED,
                         ActivityConstant::ACHIEVEMENT_IS_GOT});
}
