#pragma once
#include <string>

#include "game/core/Singleton.h"
#include "game/core/text/RowsById.h"

/// A goal of a festival, and its reward.
struct AchievementDicItem {
    int achievementId = 0, achievementType = 0;
    int requireNum = 0;  ///< the number to reach
    int activityId = 0;
    std::string rewardStr;  ///< a list of props
    std::string achievementName, achievementDesc;
};

/// The goals of all festivals.
class AchievementDicDataManger : public Singleton<AchievementDicDataManger> {
public:
    const std::vector<AchievementDicItem>& GetAllAchievementDicItemData();
    const AchievementDicItem* getPropDicItemOfKey(int achievementId) {
        GetAllAchievementDicItemData();
        return rows_.find(achievementId);
    }
    void PutAchievementItemData(AchievementDicItem item) { rows_.put(std::move(item)); }
    bool HasHaveAchievementItem(const AchievementDicItem& item) const { return rows_.has(item); }

private:
    RowsById<AchievementDicItem, &AchievementDicItem::achievementId> rows_;
};
