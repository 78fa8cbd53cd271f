#pragma once
#include <string>
#include <string_view>

#include "engine/object/Signal.h"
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
    /// A purchase ended.
    void payCallback(std::string_view arg);
    /// It was paid: so many diamonds the player has now, as the shop says.
    Signal<int> paid;
};
