#pragma once
#include "game/core/Singleton.h"
#include "game/net/Ask.h"

/// The card as the server knows it (203); times are Unix seconds as text.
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
    int getCoinMultipleOfActive() const { return GetNewCardIsOpen() ? 2 : 1; }

    /// Asks how it stands. The answer goes into `take`, which says whether there was one.
    using Reply = Answer<std::optional<NewPlayerCardData>>;
    static Later<Reply> look();
    bool take(const Reply& reply);
};
