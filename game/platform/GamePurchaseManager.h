#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

/// A product that the player has paid for.
struct Purchase {
    std::string productId, orderId;
    std::optional<int> diamonds;  ///< all that the player has now, as the shop says
    bool isRestored = false;      ///< it was paid earlier, and is only settled now
    // What came of it, as the profile says
    int came = 0;          ///< diamonds
    bool isFirst = false;  ///< with it came the hero of the first purchase
};

/// Stands between the phone's shop and the game: keeps the prices that the shop told, and tells what was bought. What
/// the player gets for it stands in `game/data/props/Goods.h`.
class GamePurchaseManager : public Shared<GamePurchaseManager> {
public:
    enum PayStatus {
        PAY_SUCESSED = 100,
        PAY_SUCESSED_RECOVERY,
        PAY_SUCESSED_NOCONSUME,
        PAY_FAILED = 200,
        PAY_FAILED_NETERROR,
        PAY_FAILED_SEVERERROR,
        PAY_FAILED_DATAERROR,
        PAY_FAILED_CANCEL,
        PAY_FAILED_HAS_REMAIN_ORDER,
        PAY_FAILED_NO_SUPPORT = 400
    };
    using Prices = std::map<std::string, std::string>;  ///< by product

    /// The price list as it came last; a panel that opens later gets it again. Empty: the shop has to be asked.
    std::string curPurchaseinfo;

    /// Every product that the game sells, as a JSON list.
    static std::string getProductIds();
    void sendPurchaseInfo(std::string_view purchaseInfo);
    static Prices parsePurchaseJson(std::string_view purchaseInfo);
    /// A purchase ended.
    void payCallback(std::string_view arg);

    /// What all products cost here. An empty list: the shop sells nothing now.
    Signal<const Prices&> priced;
    /// The profile hears of it first and takes the goods. Whoever listens after that only shows them.
    Signal<Purchase&> paid;
    /// The shop took the order for a fraud.
    Signal<> suspected;
};
