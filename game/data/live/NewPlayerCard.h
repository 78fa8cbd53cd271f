#pragma once
#include "game/core/Singleton.h"
#include "game/net/Ask.h"

/// The card as the server knows it (203): its end in Unix seconds, and the milliseconds until then.
struct NewPlayerCardData {
    int activityStatus = 0, cardStatus = 0;
    std::string endtime, remainingtime;
    WIRE(activityStatus, cardStatus, endtime, remainingtime)
};

/// The new-player card. While it is in force, it lends every hero that costs coins, and doubles the coins of matches.
class NewPlayerCard : public Singleton<NewPlayerCard> {
public:
    std::optional<NewPlayerCardData> newPlayerCardDataConfig;  ///< as the server last sent it

    bool GetNewCardIsOpen() const;             ///< it is in force
    bool ActivityNewPlayerCardIsOpen() const;  ///< it may still be shown
    bool NewPlayerCardIsOverTime() const;
    bool NewPlayerCardIsBuy() const;
    /// Until it ends; 0 when it is not in force.
    double secondsLeft() const;
    int getCoinMultipleOfActive() const { return GetNewCardIsOpen() ? 2 : 1; }

    /// Asks how it stands. What the server says is kept, whoever still waits for it.
    static Later<Answer<std::optional<NewPlayerCardData>>> look();

private:
    static void take(const std::optional<NewPlayerCardData>& card);

    std::int64_t asOf_ = 0;  // milliseconds since 1970: when the server said so
};
