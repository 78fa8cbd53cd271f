#pragma once
#include "game/core/Record.h"

/// The weekend activity and the one around the turn of the year, as servers told them before there was one list for all
/// activities. Some still do, and the exchange shop speaks in these rows.

struct DoubleActivityExchangeContent {
    int exchangeId = 0;
    int exchangeNum = 0;     ///< how often it was done
    int exchangeStatus = 0;  ///< 1: possible now
    WIRE(exchangeId, exchangeNum, exchangeStatus)
};

struct DoubleActivityAchievementContent {
    int achievementId = 0;
    std::string achievementProgress;
    int achievementStatus = 0;  ///< as ActivityConstant has it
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

struct DoubleActivityAllData {
    int doubleEggActivityIsActive = 0;
    std::string startDate, endDate;
    int doubleEggActivityScore = 0;
    std::vector<DoubleActivityExchangeContent> doubleActivityExchangeContent;
    std::vector<DoubleActivityAchievementContent> doubleActivityAchievementContent;
    int doubleEggExchangeIsActive = 0;
    std::string doubleEggExchangeStartDate, doubleEggExchangeEndDate;
    int scoreLimit = 0, activityGame = 0;
    WIRE(doubleEggActivityIsActive, startDate, endDate, doubleEggActivityScore, doubleActivityExchangeContent,
         doubleActivityAchievementContent, doubleEggExchangeIsActive, doubleEggExchangeStartDate,
         doubleEggExchangeEndDate, scoreLimit, activityGame)
};

struct WeekendData {
    int weekendScore = 0;
    std::vector<DoubleActivityAchievementContent> weekendAchievementContent;
    WIRE(weekendScore, weekendAchievementContent)
};

/// An exchange that was made (211). Values are lists of props.
struct DoubleActivityExchangePropData {
    int code = 0;  ///< 1: done
    int activityId = 0, exchangeId = 0;
    int totalNum = 0;  ///< how often, this time included
    std::string changeValue, finalValue;
    int exchangeStatus = 0, curScore = 0;
    WIRE(code, activityId, exchangeId, totalNum, changeValue, finalValue, exchangeStatus, curScore)
};
using DouActivityExchangePropDataBase = ServerReply<DoubleActivityExchangePropData>;
