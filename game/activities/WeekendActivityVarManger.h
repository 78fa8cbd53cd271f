/*
 * Holds the weekend activity's dates, score and two open flags as public fields, and its exchanges
 * and achievements in two private row collections. Whoever fills it sets the fields directly and
 * adds rows through the put functions; readers take a list or ask for one row by id. The open
 * checks look at the flags alone, not at the dates.
 */
#pragma once
#include "game/activities/ActivityRows.h"
#include "game/core/debug/Debugger.h"

/// The weekend activity with its exchanges and achievements. Kept for others: the game itself has all activities in
/// `AllActivityVarSystem`.
class WeekendActivityVarManger : public Singleton<WeekendActivityVarManger> {
public:
    int weekendScoreNum = 0;
    int weekendActivityIsAcitve = 0;
    std::string weekendStartDate, weekendEndDate;
    int weekendExchangeStatus = 0;
    std::string weeknedExchangeStartDate, weenkendExchangeEndDate;
    int scoreLimit = 0, activityGame = 0;

    bool HasHaveExchangeItem(const DoubleEggActivityVarDataItem& item) const {
        return allWeekendExchangeItems.has(item);
    }

    bool HasHaveAchievementItem(const DoubleEggAchievementVarDataItem& item) const {
        return allWeekendAchievementItems.has(item);
    }
    void PutAchievementItemData(DoubleEggAchievementVarDataItem item) {
        allWeekendAchievementItems.put(std::move(item));
    }

    // The exact value 1 means open; the default 0 and other numbers mean closed.
    bool WeekendActivityIsOpen() const { return weekendActivityIsAcitve == 1; }
    bool IsActivityOpen() const { return WeekendActivityIsOpen(); }
    bool IsExchangeIsOpen() const { return weekendExchangeStatus == 1; }
    /// True when the lobby shows a button for it.
    bool IsShowActivity() const {
        // Either flag is enough: with the activity at 0 and the exchange at 1, the result is still
        // true.
        const bool shown = IsActivityOpen() || IsExchangeIsOpen();
        Debugger::Log(shown ? "the weekend activity is shown" : "the weekend activity is not shown");
        return shown;
    }

    void PutWeekendItem(DoubleEggActivityVarDataItem item) { allWeekendExchangeItems.put(item); }
    const auto& GetAllWeekendExchangeItemsOfWeekend() const { return allWeekendExchangeItems.all(); }
    /// Possible exchanges come first.
    auto GetAllOrderWeekendExchangeItemsOfWeekend() const { return allWeekendExchangeItems.inOrder({1, 0}); }
    const auto* GetWeekendExchangeItemOfExchangeId(int id) const { return allWeekendExchangeItems.find(id); }
    // Returned by value, unlike the plain exchange list, so a caller has to keep the result while
    // using it.
    auto GetAllWeekendAchievementItems() const { return SortAchievementData(allWeekendAchievementItems); }
    const auto* GetWeekendAchievementVarDataItem(int id) const { return allWeekendAchievementItems.find(id); }

private:
    ExchangeRows allWeekendExchangeItems;
    AchievementRows allWeekendAchievementItems;
};
