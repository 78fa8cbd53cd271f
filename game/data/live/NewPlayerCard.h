#pragma once
#include "game/core/Singleton.h"
#include "game/net/Ask.h"

/// The card as the server reports it (203): when it ends in Unix seconds, and the milliseconds until then.
struct NewPlayerCardData {
    int activityStatus = 0, cardStatus = 0;
    std::string endtime, remainingtime;
    WIRE(activityStatus, cardStatus, endtime, remainingtime)
};

/// The new-player card. While it is active, it lends every hero that costs coins, and doubles the coins of matches. Its
/// end is saved, so that it also holds while the server cannot be reached, and no longer than it was bought for.
class NewPlayerCard : public Singleton<NewPlayerCard> {
public:
    std::optional<NewPlayerCardData> newPlayerCardDataConfig;  ///< as the server last sent it

    bool GetNewCardIsOpen() const;             ///< the card is active
    bool ActivityNewPlayerCardIsOpen() const;  ///< the offer may still be shown
    /// Whether it can be bought. Not while it is active, nor once it is paid for, even if the server has not activated
    /// it yet.
    bool isForSale() const { return !isPaid_ && !GetNewCardIsOpen(); }
    void onPaid();
    /// Seconds until it ends; 0 if it is not active.
    double secondsLeft() const;
    void onCreate() override;

    int getCoinMultipleOfActive() const { return GetNewCardIsOpen() ? 2 : 1; }

    /// Asks the server for the card's state. The answer is saved even if the caller no longer waits for it.
    static Later<Answer<std::optional<NewPlayerCardData>>> look();

    // Kept for others: the game itself calls none of these
    bool NewPlayerCardIsOverTime() const;
    bool NewPlayerCardIsBuy() const;

private:
    static void take(const std::optional<NewPlayerCardData>& card);
    void keep(std::int64_t left);
    void watch();
    void tell();

    bool isPaid_ = false;    // but not active yet
    std::int64_t ends_ = 0;  // Unix time in seconds; 0 when only the server knows
    bool wasOpen_ = false;
};
