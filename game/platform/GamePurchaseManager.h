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
    std::optional<int> diamonds;  ///< the player's new total, as reported by the shop; 0: the order brings none
    bool isRestored = false;      ///< paid earlier, but only completed now
    // Results, filled in by the profile
    int came = 0;          ///< diamonds received
    bool isFirst = false;  ///< the player also received the hero of the first purchase
};

/// Connects the phone's shop to the game: keeps the prices that the shop has sent, and announces purchases. What the
/// player receives is decided in `game/data/props/Goods.h`.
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

    /// The last price list, for panels that open later. If empty, the shop must be asked again.
    std::string curPurchaseinfo;

    /// Every product that the game sells, as a JSON list.
    static std::string getProductIds();
    void sendPurchaseInfo(std::string_view purchaseInfo);
    static Prices parsePurchaseJson(std::string_view purchaseInfo);
    /// The diamonds that a product brings.
    struct Pack {
        int usual = 0, offered = 0;  ///< with the extra of the double recharge
    };
    static Pack packOf(std::string_view product);
    /// Opens the phone's shop.
    static void buy(std::string_view product);
    /// Whether an order that the player has begun may still be reported.
    static bool mayReport();
    /// Called when a purchase has ended.
    void payCallback(std::string_view arg);

    /// The local prices of all products. An empty list means that the shop cannot sell anything now.
    Signal<const Prices&> priced;
    /// The profile is the first listener and gives the player the goods. The others only display them.
    Signal<Purchase&> paid;
    /// The purchase that the player has begun is over, paid or not.
    Signal<> ended;
    /// The shop considers the order fraudulent.
    Signal<> suspected;
};
