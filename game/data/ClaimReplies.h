#pragma once
#include "game/core/text/Record.h"

/// The server's answers when a gift of an activity is claimed, drawn or bought. Values are lists of props,
/// "401:100,402:5": `changeValue` is what was added or removed, `finalValue` the new totals. A missing list changes
/// nothing, whereas an empty one would clear the inventory.

/// The answer to an exchange (211).
struct DoubleActivityExchangePropData {
    int code = 0;  ///< 1: done
    int activityId = 0, exchangeId = 0;
    int totalNum = 0;  ///< number of exchanges so far, including this one
    std::string changeValue;
    std::optional<std::string> finalValue;
    int exchangeStatus = 0, curScore = 0;
    WIRE(code, activityId, exchangeId, totalNum, changeValue, finalValue, exchangeStatus, curScore)
};

/// A claimed achievement (212).
struct GetAchievementData {
    int code = 0, achievementId = 0, activityId = 0;
    std::string changeValue;
    std::optional<std::string> finalValue;
    WIRE(code, achievementId, activityId, changeValue, finalValue)
};

/// An opened egg (214).
struct OpenActivityData {
    int code = 0;
    std::string changeValue, rewardValue, exchangeValue;
    std::optional<std::string> finalValue;
    int openType = 0, lastNum = 0, boxId = 0;
    WIRE(code, changeValue, finalValue, rewardValue, exchangeValue, openType, lastNum, boxId)
};

/// A purchase in the activity shop (217).
struct BuyShopData {
    int code = 0, shopId = 0;
    std::string rewardValue, changeValue;
    std::optional<std::string> finalValue;
    WIRE(code, shopId, rewardValue, changeValue, finalValue)
};

/// A claimed reward of the New-Year beast (262).
struct GetNianShouRewardData {
    int code = 0, rewardId = 0;
    std::string changeValue;
    std::optional<std::string> finalValue;
    WIRE(code, rewardId, changeValue, finalValue)
};
