#pragma once
#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "game/activities/WeekendActivityAllData.h"
#include "game/data/ActivityConstant.h"
#include "game/net/Ask.h"

/// An exchange in an activity's shop: a number of one prop for a number of another.
struct ActivityExchangeData {
    int exchangeId = 0;
    int exchangePropId = 0, exchangePropNum = 0;  ///< the price
    int propId = 0, propNum = 0;                  ///< what the player gets
    int limitType = 0, limitNum = 0;
    int exchangeNum = 0;     ///< how often the player has done it
    int exchangeStatus = 0;  ///< 1: possible now
    WIRE(exchangeId, exchangePropId, exchangePropNum, propId, propNum, limitType, limitNum, exchangeNum, exchangeStatus)
};

/// An exchange as the panels use it.
struct AllActivityExchangeItem : ActivityExchangeData {
    int GetExchangeId() const { return exchangeId; }
    bool isCanExchange() const { return exchangeStatus == 1; }
};

/// The facts about a live activity. Dates are texts for display.
struct ActivityFacts {
    int activityId = 0, activityType = 0;
    int activityIsActive = 0;  ///< 1: it is running
    std::string startDate, endDate;
    int score = 0;             ///< the player's points
    int exchangeIsActive = 0;  ///< 1: its shop is open
    std::string exchangeStartDate, exchangeEndDate;
    int scoreLimit = 0;
    int activityGame = 0;  ///< the match type that earns points for it
};

/// An activity as the profile sync sends it.
struct AllActivityData : ActivityFacts {
    std::vector<std::optional<record::InParts<ActivityExchangeData>>> exchangeContent;
    WIRE(activityId, activityType, activityIsActive, startDate, endDate, score, exchangeIsActive, exchangeStartDate,
         exchangeEndDate, scoreLimit, activityGame, exchangeContent)
};

/// An activity while the game runs. Panels update its score and exchanges.
struct AllActivityVarItem : ActivityFacts {
    std::vector<AllActivityExchangeItem> allexchangeItems;

    int GetActivityId() const { return activityId; }
    bool IsActivityOpen() const { return activityIsActive == 1; }
    bool IsExchangeIsOpen() const { return exchangeIsActive == 1; }

    void PutExchangeData(AllActivityExchangeItem item) { allexchangeItems.push_back(item); }
    std::vector<AllActivityExchangeItem>& GetAllExchangeItems() { return allexchangeItems; }
    AllActivityExchangeItem* GetExchangeItemOfKey(int exchangeId);
    /// Possible exchanges come first. These are pointers, because the shop updates the exchanges.
    std::vector<AllActivityExchangeItem*> GetAllOrderExchangeItems();
};

/// The tab of an activity in the activity panel.
struct ActivityVarItem {
    int ActivityId = 0, IsActive = 0, exchangeIsActive = 0;
};

/// The player's points in the running activities (215).
struct NewActivityDataScoond {
    int activityId = 0, score = 0;
    WIRE(activityId, score)
};
struct NewyncActivityData {
    std::optional<std::vector<NewActivityDataScoond>> activityList;
    WIRE(activityList)
};

/// The activities that the server has switched on or off. Each sync adds new ones. If there are several with one id,
/// the first counts.
class AllActivityVarSystem : public Singleton<AllActivityVarSystem> {
public:
    void onCreate() override;

    /// Adds an activity from a profile sync, and its tab. `place` is its index in the sync's list.
    void PutSyncedActivity(const AllActivityData& activity, int place);
    /// Does the same for an old server that only knows the weekend activity.
    void PutSyncedWeekend(const WeekendActivityAllData& weekend);

    void PutAllActivityData(AllActivityVarItem item) { allActivityItems_.push_back(std::move(item)); }
    std::deque<AllActivityVarItem>& GetAllActivityVarItem() { return allActivityItems_; }
    /// For an unknown id, returns an empty activity that is not kept.
    AllActivityVarItem& GetAllActivityVarItemOfKey(int activityId) {
        return find(&AllActivityVarItem::activityId, activityId);
    }
    AllActivityVarItem& GetAllActivityVarItemOfActivityGameType(int activityGame) {
        return find(&AllActivityVarItem::activityGame, activityGame);
    }

    /// True while a festival is running or its shop is still open.
    bool isAnyOpen() const {
        return std::ranges::any_of(allActivityItems_, [](const AllActivityVarItem& one) {
            return one.IsActivityOpen() || one.IsExchangeIsOpen();
        });
    }

    /// True when a shop is open, and the player has not seen its panel today.
    bool IsShowActivityPanel() const;
    static constexpr const char* lastOpened = "activity_time_date";  ///< the day on which it last opened

    /// Asks for the player's points. They are in the activities before the caller goes on.
    static Later<Answer<NewyncActivityData>> refreshScores();

    // Tabs, one for each activity
    void PutActivityVarItem(const ActivityVarItem& item);
    bool HasHaveCurActivity(const ActivityVarItem& item) const;
    bool HaveHasOpenActivity() const;
    /// The tabs, with the weekend activity last.
    std::vector<ActivityVarItem> GetActivityVarItems() const;

private:
    void putNew(AllActivityVarItem item);
    AllActivityVarItem& find(int AllActivityVarItem::*field, int value);

    std::deque<AllActivityVarItem> allActivityItems_;  // panels keep references to them
    AllActivityVarItem unknown_;
    std::vector<ActivityVarItem> tabs_;
};
