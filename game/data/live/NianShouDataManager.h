#pragma once
#include "game/core/Record.h"
#include "game/core/Singleton.h"

/// When the New-Year beast is hunted, and when its rewards are paid.
struct DragonActivity {
    int activityIsActive = 0;  ///< 1: kills count
    int rewardIsActive = 0;    ///< 1: rewards can be claimed
    std::string startDate, endDate, rewardStartDate, rewardEndDate;
    WIRE(activityIsActive, rewardIsActive, startDate, endDate, rewardStartDate, rewardEndDate)
};

/// The hunt for the New-Year beast.
class NianShouDataManager : public Singleton<NianShouDataManager> {
public:
    std::optional<DragonActivity> activityData;  ///< of the last sync; none when there is no hunt
    Ref<Object> killNianShouUi;                  ///< counts the beasts of a match on the screen
};
