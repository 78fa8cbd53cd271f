#pragma once
#include "game/core/EventDispatcher.h"

/// How the hero sale stands for a player, as the profile sync tells it.
enum class BuyHeroActivitiesStatus { Open = 0, Close = -1, Expired = -2, Bought = -3 };

/// A hero that is on sale for some days. The server can only close the sale; whoever opens one says how long it lasts,
/// and lets it count down.
class BuyHeroActivitiesDataManager : public Singleton<BuyHeroActivitiesDataManager> {
public:
    static constexpr int HeroID = 153;
    static constexpr const char* ProductCode = "nyear_hero_1";  ///< at the phone's shop

    std::string Price;                ///< what it costs here; empty before the shop told
    std::int64_t _countDownTime = 0;  ///< seconds that are left

    bool IsOpen() const { return _isOpen; }
    /// Tells everybody, also when nothing changes by it.
    void setIsOpen(bool open);
    void AnalysisNetData(int limitHeroStatus);

    /// What is left, as "25h:01m:01s".
    std::string FormatTime() const;
    void StartCountDown();
    /// The hero was paid and is the player's.
    void BuySuccess();

private:
    void CountDown();

    bool _isOpen = false;
};
