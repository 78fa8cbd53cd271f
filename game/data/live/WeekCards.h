#pragma once
#include "game/core/text/Record.h"

/// The player's cards as the server sends them. Those that are there are kept on the device.
struct WeekCards {
    std::optional<int> perpetual;  ///< cards that last for good: a bit for each
    std::optional<int> common, commonRemain, advance, advanceRemain;
    WIRE(perpetual, common, commonRemain, advance, advanceRemain)

    void keep() const;

    /// A card was bought, or one for a week has ended.
    static void refreshWeekCardDataById(bool isBuy, std::string_view productId);

    // Cards that last for good
    static bool haveBreakThroughCard();
    static bool haveIncreaseGoldencoinsCard();
    static bool haveIncreaseLuckyboxCard();
};
