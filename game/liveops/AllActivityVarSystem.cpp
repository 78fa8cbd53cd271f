/*
 * Turns synced activity data into items with their exchange rows and stores them. The weekend
 * activity arrives in a record of another shape and is recast here, so that it is stored in the
 * same way as the others. Both paths also put a short record into UserDataManager.
 */
#include "game/liveops/AllActivityVarSystem.h"

#include "game/data/UserDataManager.h"

// The pointer leads into this item's own list, so it must not be kept while that list changes.
AllActivityExchangeItem* AllActivityVarItem::GetExchangeItemOfKey(int exchangeId) {
    const auto item = std::ranges::find(allexchangeItems, exchangeId, &AllActivityExchangeItem::exchangeId);
    return item == allexchangeItems.end() ? nullptr : &*item;
}

std::vector<AllActivityExchangeItem*> AllActivityVarItem::GetAllOrderExchangeItems() {
    std::vector<AllActivityExchangeItem*> ordered;
    // Two passes put status 1 before status 0 and keep the stored order within each group:
    // statuses 0, 1, 0, 1 give the second, fourth, first and third item. Rows with another status
    // are left out.
    for (const int status : {1, 0})
        for (AllActivityExchangeItem& item : allexchangeItems)
            if (item.exchangeStatus == status) ordered.push_back(&item);
    return ordered;
}

void AllActivityVarSystem::PutSyncedActivities(const std::vector<std::optional<AllActivityData>>& activities) {
    constexpr int noMatchType = 1000;
    for (std::size_t i = 0; i < activities.size(); ++i) {
        if (!activities[i]) continue;
        AllActivityVarItem item{*activities[i], {}};
        // An inactive activity gets a number made from its place in the list, so no two in one
        // sync share it: the third gets 1002. Empty places are skipped but still counted.
        if (item.activityIsActive == 0) item.activityGame = noMatchType + static_cast<int>(i);
        UserDataManager::Instance()->PutActivityVarItem({item.activityId, 0, item.exchangeIsActive});
        for (const auto& exchange : activities[i]->exchangeContent)
            if (exchange) item.PutExchangeData({*exchange});
        PutAllActivityData(std::move(item));
    }
}

void AllActivityVarSystem::PutSyncedWeekend(const WeekendActivityAllData& weekend) {
    constexpr int id = ActivityConstant::WEEKEND_ACTIVITY_TYPE;
    UserDataManager::Instance()->PutActivityVarItem(
        {id, weekend.weekendActivityIsActive, weekend.weekendExchangeIsActive});
    // The short record above is stored even without exchange content, but the full item is not.
    if (!weekend.weekendExchangeContent) return;
    AllActivityVarItem item{{.activityId = id,
                             .activityType = id,
                             .activityIsActive = weekend.weekendActivityIsActive,
                             .startDate = weekend.weekendStartDate,
                             .endDate = weekend.weekendEndDate,
                             .score = weekend.weekendScore,
                             .exchangeIsActive = weekend.weekendExchangeIsActive,
                             .exchangeStartDate = weekend.weekendExchangeStartDate,
                             .exchangeEndDate = weekend.weekendExchangeEndDate,
                             .scoreLimit = weekend.scoreLimit,
                             .activityGame = weekend.activityGame},
                            {}};
    for (const DoubleActivityExchangeContent& exchange : *weekend.weekendExchangeContent)
        item.PutExchangeData({{.exchangeId = exchange.exchangeId,
                               .exchangeNum = exchange.exchangeNum,
                               .exchangeStatus = exchange.exchangeStatus}});
    PutAllActivityData(std::move(item));
}

AllActivityVarItem& AllActivityVarSystem::find(int AllActivityVarItem::*field, int value) {
    const auto item = std::ranges::find(allActivityItems_, value, field);
    if (item != allActivityItems_.end()) return *item;
    // A miss gives a shared placeholder, so callers get a reference in either case. It is reset at
    // each miss, which also clears what a caller wrote to it after an earlier one.
    return unknown_ = {};
}
