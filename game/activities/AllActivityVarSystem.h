#pragma once
#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "game/activities/WeekendActivityAllData.h"
#include "game/data/ActivityConstant.h"
#include "game/net/Ask.h"

/// An exchange of an activity's shop: some of one prop for some of another.
struct ActivityExchangeData {
    int exchangeId = 0;
    int exchangePropId = 0, exchangePropNum = 0;  ///< what is paid
    int propId = 0, propNum = 0;                  ///< what one gets
    int limitType = 0, limitNum = 0;
    int exchangeNum = 0;     ///< how often it was done
    int exchangeStatus = 0;  ///< 1: possible now
    WIRE(exchangeId, exchangePropId, exchangePropNum, propId, propNum, limitType, limitNum, exchangeNum, exchangeStatus)
};

/// The same as the player sees it.
struct AllActivityExchangeItem : ActivityExchangeData {
    int GetExchangeId() const { return exchangeId; }
    bool isCanExchange() const { return exchangeStatus == 1; }
};

/// What there is to know of a live activity. Dates are texts to show.
struct ActivityFacts {
    int activityId = 0, activityType = 0;
    int activityIsActive = 0;  ///< 1: it runs
    std::string startDate, endDate;
    int score = 0;             ///< the player's
    int exchangeIsActive = 0;  ///< 1: its shop is open
    std::string exchangeStartDate, exchangeEndDate;
    int scoreLimit = 0;
    int activityGame = 0;  ///< the match type that earns its score
};

/// The same as the profile sync brings it.
struct AllActivityData : ActivityFacts {
    std::vector<std::optional<record::InParts<ActivityExchangeData>>> exchangeContent;
    WIRE(activityId, activityType, activityIsActive, startDate, endDate, score, exchangeIsActive, exchangeStartDate,
         exchangeEndDate, scoreLimit, activityGame, exchangeContent)
};

/// An activity of this run. Panels write the score and the exchanges as they change.
struct AllActivityVarItem : ActivityFacts {
    std::vector<AllActivityExchangeItem> allexchangeItems;

    int GetActivityId() const { return activityId; }
    bool IsActivityOpen() const { return activityIsActive == 1; }
    bool IsExchangeIsOpen() const { return exchangeIsActive == 1; }

    void PutExchangeData(AllActivityExchangeItem item) { allexchangeItems.push_back(item); }
    std::vector<AllActivityExchangeItem>& GetAllExchangeItems() { return allexchangeItems; }
    AllActivityExchangeItem* GetExchangeItemOfKey(int exchangeId);
    /// First what can be exchanged, then what cannot. The shop writes into them what an exchange changed.
    std::vector<AllActivityExchangeItem*> GetAllOrderExchangeItems();
};

/// The tab of an activity in the activity panel.
struct ActivityVarItem {
    int ActivityId = 0, IsActive = 0, exchangeIsActive = 0;
};

/// The scores of the running activities (215).
struct NewActivityDataScoond {
    int activityId = 0, score = 0;
    WIRE(activityId, score)
};
struct NewyncActivityData {
    std::optional<std::vector<NewActivityDataScoond>> activityList;
    WIRE(activityList)
};

/// The activities that the server switched on or off. Each sync adds what is new in it, and the first of an id answers.
class AllActivityVarSystem : public Singleton<AllActivityVarSystem> {
public:
    void onCreate() override;

    /// Takes over one of the activities of a profile sync, by its place in their list, and its tab.
    void PutSyncedActivity(const AllActivityData& activity, int place);
    /// The same from a server that only knows the weekend activity.
    void PutSyncedWeekend(const WeekendActivityAllData& weekend);

    void PutAllActivityData(AllActivityVarItem item) { allActivityItems_.push_back(std::move(item)); }
    std::deque<AllActivityVarItem>& GetAllActivityVarItem() { return allActivityItems_; }
    /// Never none: for an unknown one, an empty activity that nobody keeps.
    AllActivityVarItem& GetAllActivityVarItemOfKey(int activityId) {
        return find(&AllActivityVarItem::activityId, activityId);
    }
    AllActivityVarItem& GetAllActivityVarItemOfActivityGameType(int activityGame) {
        return find(&AllActivityVarItem::activityGame, activityGame);
    }

    /// A festival runs, or its shop is still open.
    bool isAnyOpen() const {
        return std::ranges::any_of(allActivityItems_, [](const AllActivityVarItem& one) {
            return one.IsActivityOpen() || one.IsExchangeIsOpen();
        });
    }

    /// Asks for the player's scores. They are written into the activities before the asker goes on.
    static Later<Answer<NewyncActivityData>> refreshScores();

    // Tabs, one for each activity
    void PutActivityVarItem(const ActivityVarItem& item);
    bool HasHaveCurActivity(const ActivityVarItem& item) const;
    bool HaveHasOpenActivity() const;
    /// The weekend activity last.
    std::vector<ActivityVarItem> GetActivityVarItems() const;

private:
    void putNew(AllActivityVarItem item);
    AllActivityVarItem& find(int AllActivityVarItem::*field, int value);

    std::deque<AllActivityVarItem> allActivityItems_;  // panels keep references to them
    AllActivityVarItem unknown_;
    std::vector<ActivityVarItem> tabs_;
};
