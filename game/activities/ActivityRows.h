#pragma once
#include <string>

#include "game/core/text/RowsById.h"
#include "game/data/ActivityConstant.h"

/// An exchange of a festival, with the player's progress.
struct DoubleEggActivityVarDataItem {
    int exChangeId = 0;
    int exChangeSta = 0;  ///< 1: possible now
    int exchangedNum = 0;
};

/// One achievement of a festival.
struct DoubleEggAchievementVarDataItem {
    int achievementId = 0;
    std::string achievementProgress;
    int achievementStatus = 0;  ///< one of the values in `ActivityConstant`
};

/// Rows that are sorted by their status when shown.
template <class Row, int Row::*id, int Row::*status>
class ActivityRows : public RowsById<Row, id> {
public:
    /// The rows with the first status, then those with the next, and so on. Rows with any other status are left out.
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

/// Achievements that can be claimed come first, then those not reached yet, then those already claimed.
inline std::vector<DoubleEggAchievementVarDataItem> SortAchievementData(const AchievementRows& rows) {
    return rows.inOrder({ActivityConstant::ACHIEVEMENT_IS_ARRIVED_NO_GET, ActivityConstant::ACHIEVEMENT_IS_NOT_ARRIVED,
                         ActivityConstant::ACHIEVEMENT_IS_GOT});
}
