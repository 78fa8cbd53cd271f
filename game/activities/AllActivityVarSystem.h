#pragma once
#include <algorithm>
#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "game/activities/WeekendActivityAllData.h"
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
    bool isCanExchange() const { return exchangeStatus == 1; }

    // Kept for others: the game itself calls none of these
    int GetExchangeId() const { return exchangeId; }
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

    bool IsActivityOpen() const { return activityIsActive == 1; }
    bool IsExchangeIsOpen() const { return exchangeIsActive == 1; }
    bool isOn() const { return IsActivityOpen() || IsExchangeIsOpen(); }

    void PutExchangeData(AllActivityExchangeItem item) { allexchangeItems.push_back(item); }
    std::vector<AllActivityExchangeItem>& GetAllExchangeItems() { return allexchangeItems; }
    AllActivityExchangeItem* GetExchangeItemOfKey(int exchangeId);
    /// Possible exchanges come first. These are pointers, because the shop updates the exchanges.
    std::vector<AllActivityExchangeItem*> GetAllOrderExchangeItems();

    // Kept for others: the game itself calls none of these
    int GetActivityId() const { return activityId; }
};

/// The tab of an activity in the activity panel.
struct ActivityVarItem {
    int ActivityId = 0, IsActive = 0, exchangeIsActive = 0;
    bool operator==(const ActivityVarItem&) const = default;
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

/// The activities that the server has switched on or off, as the last sync told them.
class AllActivityVarSystem : public Singleton<AllActivityVarSystem> {
public:
    void onCreate() override;

    /// Takes all activities of a profile sync in place of those held.
    void takeSynced(std::vector<AllActivityVarItem> told) { allActivityItems_ = std::move(told); }
    /// An activity as the sync sends it. `place` is its index in the sync's list.
    static AllActivityVarItem itemOf(const AllActivityData& activity, int place);
    /// The only activity that an old server knows.
    static AllActivityVarItem itemOf(const WeekendActivityAllData& weekend);

    std::vector<AllActivityVarItem>& GetAllActivityVarItem() { return allActivityItems_; }
    /// Holds until the next sync. For an unknown id, returns an empty activity that is not kept.
    AllActivityVarItem& GetAllActivityVarItemOfKey(int activityId) {
        return find(&AllActivityVarItem::activityId, activityId);
    }
    AllActivityVarItem& GetAllActivityVarItemOfActivityGameType(int activityGame) {
        return find(&AllActivityVarItem::activityGame, activityGame);
    }

    /// True while a festival is running or its shop is still open.
    bool isAnyOpen() const { return std::ranges::any_of(allActivityItems_, &AllActivityVarItem::isOn); }

    /// True when a shop is open, and the player has not seen its panel today.
    bool IsShowActivityPanel() const;
    static constexpr const char* lastOpened = "activity_time_date";  ///< the day on which it last opened

    /// Asks for the player's points. They are in the activities before the caller goes on.
    static Later<Answer<NewyncActivityData>> refreshScores();

    bool HaveHasOpenActivity() const {
        return std::ranges::any_of(allActivityItems_, &AllActivityVarItem::IsExchangeIsOpen);
    }
    /// A tab for each activity, also for one that is only announced. Those of every week come last.
    std::vector<ActivityVarItem> GetActivityVarItems() const;

    // Kept for others: the game itself calls none of these
    void PutAllActivityData(AllActivityVarItem item) { allActivityItems_.push_back(std::move(item)); }

private:
    AllActivityVarItem& find(int AllActivityVarItem::*field, int value);

    std::vector<AllActivityVarItem> allActivityItems_;
    AllActivityVarItem unknown_;
};
