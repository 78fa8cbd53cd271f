#pragma once
#include "game/core/Singleton.h"

/// The state of the hero sale for this player, from the profile sync.
enum class BuyHeroActivitiesStatus { Open = 0, Close = -1, Expired = -2, Bought = -3 };

/// A hero that is on sale for some days. The server can only close the sale. The code that opens it sets its length and
/// starts the countdown.
class BuyHeroActivitiesDataManager : public Singleton<BuyHeroActivitiesDataManager> {
public:
    static constexpr int HeroID = 153;
    static constexpr const char* ProductCode = "nyear_hero_1";  ///< the product in the phone's shop

    std::string Price;                ///< the local price; empty until the shop has sent it
    std::int64_t _countDownTime = 0;  ///< seconds left

    bool IsOpen() const { return _isOpen; }
    /// Notifies all listeners, even if nothing has changed.
    void setIsOpen(bool open);
    void AnalysisNetData(int limitHeroStatus);

    /// The time left, as "25h:01m:01s".
    std::string FormatTime() const;
    void StartCountDown();
    /// The hero has been paid for and now belongs to the player.
    void BuySuccess();

private:
    void CountDown();

    bool _isOpen = false;
};
