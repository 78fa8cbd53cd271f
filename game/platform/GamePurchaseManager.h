#pragma once
#include <string>
#include <string_view>

#include "game/core/Singleton.h"

/// Stands between the phone's shop and the game: keeps the prices that the shop told, and settles what was bought.
class GamePurchaseManager : public Shared<GamePurchaseManager> {
public:
    enum PayStatus { PAY_SUCESSED = 100, PAY_SUCESSED_RECOVERY = 101 };

    /// The price list as it came last; a panel that opens later gets it again.
    std::string curPurchaseinfo;

    /// Every product that the game sells, as a JSON list.
    static std::string getProductIds();
    void sendPurchaseInfo(std::string_view purchaseInfo) { curPurchaseinfo = purchaseInfo; }
    /// A purchase ended. The player's diamonds are what the shop says they are now.
    void payCallback(std::string_view arg);
};
