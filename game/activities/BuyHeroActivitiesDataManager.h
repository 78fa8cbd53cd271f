#pragma once
#include "game/core/EventDispatcher.h"

/// How the hero sale stands for a player, as the profile sync tells it.
enum class BuyHeroActivitiesStatus { Open = 0, Close = -1, Expired = -2, Bought = -3 };

/// A hero that is on sale for some days.
class BuyHeroActivitiesDataManager : public Singleton<BuyHeroActivitiesDataManager> {
public:
    bool IsOpen() const { return _isOpen; }
    void setIsOpen(bool open) {
        _isOpen = open;
        EventDispatcher::shared().InvokeEvent(eEventBuyHeroActivities_Over);
    }
    /// The server can only close the sale.
    void AnalysisNetData(int limitHeroStatus) {
        using enum BuyHeroActivitiesStatus;
        const auto status = static_cast<BuyHeroActivitiesStatus>(limitHeroStatus);
        if (status == Close || status == Expired || status == Bought) setIsOpen(false);
    }

private:
    bool _isOpen = false;
};
