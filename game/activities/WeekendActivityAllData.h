#pragma once
#include "game/core/text/Record.h"

/// The weekend activity as sent by older servers, which have no list of all activities.

struct DoubleActivityExchangeContent {
    int exchangeId = 0;
    int exchangeNum = 0;     ///< how often the player has done it
    int exchangeStatus = 0;  ///< 1: possible now
    WIRE(exchangeId, exchangeNum, exchangeStatus)
};

struct DoubleActivityAchievementContent {
    int achievementId = 0;
    std::string achievementProgress;
    int achievementStatus = 0;  ///< one of the values in `ActivityConstant`
    WIRE(achievementId, achievementProgress, achievementStatus)
};

struct WeekendActivityAllData {
    int weekendActivityIsActive = 0;
    std::string weekendStartDate, weekendEndDate;
    int weekendScore = 0;
    int weekendExchangeIsActive = 0;
    std::string weekendExchangeStartDate, weekendExchangeEndDate;
    std::optional<std::vector<DoubleActivityExchangeContent>> weekendExchangeContent;
    std::vector<DoubleActivityAchievementContent> weekendAchievementContent;
    int scoreLimit = 0, activityGame = 0;
    WIRE(weekendActivityIsActive, weekendStartDate, weekendEndDate, weekendScore, weekendExchangeIsActive,
         weekendExchangeStartDate, weekendExchangeEndDate, weekendExchangeContent, weekendAchievementContent,
         scoreLimit, activityGame)
};
