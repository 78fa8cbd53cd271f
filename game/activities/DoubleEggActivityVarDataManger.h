#pragma once
#include "game/activities/ActivityRows.h"
#include "game/core/debug/Debugger.h"
#include "game/data/ActivityConstant.h"

/// The activity around New Year with its exchanges and achievements. Kept for others: the game itself has all
/// activities in `AllActivityVarSystem`.
class DoubleEggActivityVarDataManger : public Singleton<DoubleEggActivityVarDataManger> {
public:
    int isActive = 0;
    std::string startDate, endDate;
    int exchangeIsActive = 0;
    std::string exchangeStartDate, exchangeEndDate;
    int activityNum = 0, scoreLimit = 0, activityGame = 0;

    void PutItemData(DoubleEggActivityVarDataItem item) { doubleEggActivityVarDataItems.put(item); }
    const auto& GetAllExchangeItems() const { return doubleEggActivityVarDataItems.all(); }
    /// Possible exchanges come first.
    auto GetAllOrderExchangeItems() const { return doubleEggActivityVarDataItems.inOrder({1, 0}); }

    bool HasHaveAchievementItem(const DoubleEggAchievementVarDataItem& item) const {
        return allAchievementItems.has(item);
    }
    void PutAchievementItemData(DoubleEggAchievementVarDataItem item) { allAchievementItems.put(std::move(item)); }

    bool IsActivityOpen() const { return isActive == 1; }
    bool IsExchangeIsOpen() const { return exchangeIsActive == 1; }
    /// The activity's number while it is running.
    int DoubleEggActivityActive() const {
        return IsActivityOpen() ? ActivityConstant::DOUBLE_ACTIVITY_TYPE : ActivityConstant::ACTIVITY_TYPE_NULL;
    }
    /// True when the lobby shows a button for it.
    bool IsShowActivity() const {
        const bool shown = IsActivityOpen() || IsExchangeIsOpen();
        Debugger::Log(shown ? "the double activity is shown" : "the double activity is not shown");
        return shown;
    }

    bool HasHaveItem(const DoubleEggActivityVarDataItem& item) const { return doubleEggActivityVarDataItems.has(item); }
    const auto* getDoubleEggActivityItemOfKey(int id) const { return doubleEggActivityVarDataItems.find(id); }
    auto GetAchievementItemsOfDoubleEgg() const { return SortAchievementData(allAchievementItems); }
    const auto* GetEggAchievementVarDataItem(int id) const { return allAchievementItems.find(id); }

private:
    ExchangeRows doubleEggActivityVarDataItems;
    AchievementRows allAchievementItems;
};
