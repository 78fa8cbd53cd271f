#pragma once
#include "game/core/text/Record.h"

/// The player's cards as the server sends them. The values that are present are saved on the device.
struct WeekCards {
    std::optional<int> perpetual;  ///< permanent cards, one bit for each
    std::optional<int> common, commonRemain, advance, advanceRemain;
    WIRE(perpetual, common, commonRemain, advance, advanceRemain)

    void keep() const;

    /// Updates the cards after one was bought, or after a week card has expired.
    static void refreshWeekCardDataById(bool isBuy, std::string_view productId);

    // Permanent cards
    static bool haveBreakThroughCard();
    static bool haveIncreaseGoldencoinsCard();

    // Kept for others: the game itself calls none of these
    static bool haveIncreaseLuckyboxCard();
};
