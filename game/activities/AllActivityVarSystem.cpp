/*
 * Holds the activities of the last profile sync and answers lookups, tab lists and shop questions
 * from them. takeActivities turns a sync reply into items through itemOf and hands them to
 * takeSynced, which replaces the whole list; showActivities raises the refresh events at the lobby
 * step. Between syncs, scores arrive through the Rewards signal and through refreshScores. Both
 * write through a reference into the list, so such a reference must not be kept across a sync.
 */
#include "game/activities/AllActivityVarSystem.h"

#include "game/activities/Festival.h"
#include "game/core/EventDispatcher.h"
#include "game/core/SingletonMade.h"
#include "game/data/ActivityConstant.h"
#include "game/data/AtSync.h"
#include "game/data/Rewards.h"
#include "game/platform/KqOptimization.h"

template class Singleton<AllActivityVarSystem>;

void AllActivityVarSystem::onCreate() {
    // A score for an activity that is not held goes into the blank item of find() and is gone at
    // the next failed lookup.
    Rewards::Instance()->scored.add(
        *this, [this](int activity, int score) { GetAllActivityVarItemOfKey(activity).score = score; });
}

bool AllActivityVarSystem::IsShowActivityPanel() const {
    // An activity that is running with its shop closed does not count here.
    return !KqOptimization::isToday(lastOpened) && HaveHasOpenActivity();
}

AllActivityExchangeItem* AllActivityVarItem::GetExchangeItemOfKey(int exchangeId) {
    // The pointer leads into the vector, so adding an exchange or a new sync can invalidate it.
    const auto item = std::ranges::find(allexchangeItems, exchangeId, &AllActivityExchangeItem::exchangeId);
    return item == allexchangeItems.end() ? nullptr : &*item;
}

std::vector<AllActivityExchangeItem*> AllActivityVarItem::GetAllOrderExchangeItems() {
    std::vector<AllActivityExchangeItem*> ordered;
    // One pass for each status keeps the list's order within both groups. Statuses 0, 1, 2, 1 give
    // the second, the fourth, then the first item; the one with status 2 is left out.
    for (const int status : {1, 0})
        for (AllActivityExchangeItem& item : allexchangeItems)
            if (item.exchangeStatus == status) ordered.push_back(&item);
    return ordered;
}

AllActivityVarItem AllActivityVarSystem::itemOf(const AllActivityData& activity, int place) {
    constexpr int noMatchType = 1000;
    AllActivityVarItem item{activity, {}};
    // Replaces the match type of an inactive activity, so that a lookup by that type passes over
    // it. The place keeps these numbers distinct: the third entry, at place 2, gets 1002.
    if (item.activityIsActive == 0) item.activityGame = noMatchType + place;
    for (const auto& exchange : activity.exchangeContent)
        if (exchange) item.PutExchangeData({exchange->value});
    return item;
}

AllActivityVarItem AllActivityVarSystem::itemOf(const WeekendActivityAllData& weekend) {
    constexpr int id = ActivityConstant::WEEKEND_ACTIVITY_TYPE;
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
    // A missing list counts as empty. Only the id, count and status are filled in, so the price,
    // props and limits of these exchanges stay 0.
    for (const DoubleActivityExchangeContent& exchange :
         weekend.weekendExchangeContent.value_or(std::vector<DoubleActivityExchangeContent>()))
        item.PutExchangeData({{.exchangeId = exchange.exchangeId,
                               .exchangeNum = exchange.exchangeNum,
                               .exchangeStatus = exchange.exchangeStatus}});
    return item;
}

AllActivityVarItem& AllActivityVarSystem::find(int AllActivityVarItem::*field, int value) {
    const auto item = std::ranges::find(allActivityItems_, value, field);
    if (item != allActivityItems_.end()) return *item;
    // Cleared before it is handed out, so nothing written after an earlier failed lookup shows up.
    // All failed lookups share this one object.
    return unknown_ = {};
}

static void takeScores(const NewyncActivityData& reply) {
    // Without a list, the scores stay as they are.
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

// The tabs

static bool HasHaveCurActivity(const std::vector<ActivityVarItem>& tabs, const ActivityVarItem& item) {
    return std::ranges::find(tabs, item.ActivityId, &ActivityVarItem::ActivityId) != tabs.end();
}

static void PutActivityVarItem(std::vector<ActivityVarItem>& tabs, const ActivityVarItem& item) {
    // The first activity with an id wins; later ones with the same id get no tab.
    if (!HasHaveCurActivity(tabs, item)) tabs.push_back(item);
}

std::vector<ActivityVarItem> AllActivityVarSystem::GetActivityVarItems() const {
    std::vector<ActivityVarItem> tabs;
    for (const AllActivityVarItem& one : allActivityItems_)
        PutActivityVarItem(tabs, {one.activityId, one.activityIsActive, one.exchangeIsActive});
    // Stable, so the order of the list survives within both groups: weekly, A, B becomes A, B,
    // weekly.
    std::ranges::stable_partition(tabs,
                                  [](const ActivityVarItem& tab) { return !Festival::of(tab.ActivityId).isWeekly; });
    return tabs;
}

namespace {
struct Activities {
    std::optional<std::vector<std::optional<record::InParts<AllActivityData>>>> activityList;
    std::optional<record::InParts<WeekendActivityAllData>> acitivityOfWeekend;  // used only when there is no list
    WIRE(activityList, acitivityOfWeekend)
};

void takeActivities(const Activities& reply) {
    // A reply that mentions neither keeps the held activities, while an empty list clears them.
    if (!reply.activityList && !reply.acitivityOfWeekend) return;
    std::vector<AllActivityVarItem> told;
    if (reply.activityList) {
        int place = 0;
        for (const auto& activity : *reply.activityList) {
            if (activity) told.push_back(AllActivityVarSystem::itemOf(activity->value, place));
            // Null entries count too, so the place stays the index in the list as sent.
            ++place;
        }
    } else {
        // The check at the top guarantees a value here, since there is no list.
        told.push_back(AllActivityVarSystem::itemOf(reply.acitivityOfWeekend->value));
    }
    AllActivityVarSystem::Instance()->takeSynced(std::move(told));
}

void showActivities() {
    for (const auto event : {eEventChirsBtn, eEventWeekendActivityBtnRefresh, eEventActivityEggBtnRefresh,
                             eEventActivityMatchTitleRefresh})
        EventDispatcher::shared().InvokeEvent(event);
}

const AtSync activities{SyncStep::activities, takeActivities}, buttons{SyncStep::lobby, showActivities};
}  // namespace
