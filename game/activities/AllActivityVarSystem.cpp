#include "game/activities/AllActivityVarSystem.h"

#include "game/core/EventDispatcher.h"
#include "game/core/SingletonMade.h"
#include "game/data/AtSync.h"
#include "game/data/Rewards.h"
#include "game/platform/KqOptimization.h"

template class Singleton<AllActivityVarSystem>;

void AllActivityVarSystem::onCreate() {
    Rewards::Instance()->scored.add(
        *this, [this](int activity, int score) { GetAllActivityVarItemOfKey(activity).score = score; });
}

bool AllActivityVarSystem::IsShowActivityPanel() const {
    return !KqOptimization::isToday(lastOpened) &&
           std::ranges::any_of(allActivityItems_, &AllActivityVarItem::IsExchangeIsOpen);
}

AllActivityExchangeItem* AllActivityVarItem::GetExchangeItemOfKey(int exchangeId) {
    const auto item = std::ranges::find(allexchangeItems, exchangeId, &AllActivityExchangeItem::exchangeId);
    return item == allexchangeItems.end() ? nullptr : &*item;
}

std::vector<AllActivityExchangeItem*> AllActivityVarItem::GetAllOrderExchangeItems() {
    std::vector<AllActivityExchangeItem*> ordered;
    for (const int status : {1, 0})
        for (AllActivityExchangeItem& item : allexchangeItems)
            if (item.exchangeStatus == status) ordered.push_back(&item);
    return ordered;
}

void AllActivityVarSystem::PutSyncedActivity(const AllActivityData& activity, int place) {
    constexpr int noMatchType = 1000;
    AllActivityVarItem item{activity, {}};
    if (item.activityIsActive == 0) item.activityGame = noMatchType + place;
    PutActivityVarItem({item.activityId, 0, item.exchangeIsActive});
    for (const auto& exchange : activity.exchangeContent)
        if (exchange) item.PutExchangeData({exchange->value});
    putNew(std::move(item));
}

void AllActivityVarSystem::PutSyncedWeekend(const WeekendActivityAllData& weekend) {
    constexpr int id = ActivityConstant::WEEKEND_ACTIVITY_TYPE;
    PutActivityVarItem({id, weekend.weekendActivityIsActive, weekend.weekendExchangeIsActive});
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
    putNew(std::move(item));
}

/// A sync follows every match, and mostly repeats the same activities. Copies are left out, since `find` would only
/// ever return the first.
void AllActivityVarSystem::putNew(AllActivityVarItem item) {
    const auto key = [](const ActivityFacts& one) {
        return std::tuple(one.activityId, one.activityGame, one.exchangeIsActive);
    };
    if (std::ranges::find(allActivityItems_, key(item), key) == allActivityItems_.end())
        PutAllActivityData(std::move(item));
}

AllActivityVarItem& AllActivityVarSystem::find(int AllActivityVarItem::*field, int value) {
    const auto item = std::ranges::find(allActivityItems_, value, field);
    if (item != allActivityItems_.end()) return *item;
    return unknown_ = {};
}

static void takeScores(const NewyncActivityData& reply) {
    if (!reply.activityList) return;
    for (const auto& [activity, score] : *reply.activityList)
        AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(activity).score = score;
}

Later<Answer<NewyncActivityData>> AllActivityVarSystem::refreshScores() {
    struct User {
        int user = Player::shared().id;
        WIRE(user)
    };
    return ask<NewyncActivityData>(NetConfig::HttpTaskType_Get_Activity_data, User(), takeScores);
}

void AllActivityVarSystem::PutActivityVarItem(const ActivityVarItem& item) {
    if (!HasHaveCurActivity(item)) tabs_.push_back(item);
}

bool AllActivityVarSystem::HasHaveCurActivity(const ActivityVarItem& item) const {
    return std::ranges::find(tabs_, item.ActivityId, &ActivityVarItem::ActivityId) != tabs_.end();
}

bool AllActivityVarSystem::HaveHasOpenActivity() const {
    return std::ranges::find(tabs_, 1, &ActivityVarItem::exchangeIsActive) != tabs_.end();
}

std::vector<ActivityVarItem> AllActivityVarSystem::GetActivityVarItems() const {
    auto items = tabs_;
    std::ranges::stable_partition(
        items, [](const ActivityVarItem& item) { return item.ActivityId != ActivityConstant::WEEKEND_ACTIVITY_TYPE; });
    return items;
}

namespace {
struct Activities {
    std::optional<std::vector<std::optional<record::InParts<AllActivityData>>>> activityList;
    std::optional<record::InParts<WeekendActivityAllData>> acitivityOfWeekend;  // used only when there is no list
    WIRE(activityList, acitivityOfWeekend)
};

void takeActivities(const Activities& reply) {
    AllActivityVarSystem& activities = *AllActivityVarSystem::Instance();
    if (reply.activityList) {
        int place = 0;
        for (const auto& activity : *reply.activityList) {
            if (activity) activities.PutSyncedActivity(activity->value, place);
            ++place;
        }
    } else if (reply.acitivityOfWeekend) {
        activities.PutSyncedWeekend(reply.acitivityOfWeekend->value);
    }
}

void showActivities() {
    for (const auto event : {eEventChirsBtn, eEventWeekendActivityBtnRefresh, eEventActivityEggBtnRefresh,
                             eEventActivityMatchTitleRefresh})
        EventDispatcher::shared().InvokeEvent(event);
}

const AtSync activities{SyncStep::activities, takeActivities}, buttons{SyncStep::lobby, showActivities};
}  // namespace
