#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/device/Analytics.h"
#include "game/core/Singleton.h"
#include "game/platform/KqTKEvents.h"

/// Reports to the analytics service what players do. An event has a name and at most one value. As a component of the
/// scene "Main" it starts the service; all else may be called at any time.
class KqTK : public Singleton<KqTK>, public KqTKEvents {
public:
    void onBegin() override { TKInitTK(); }

    /// Starts the service, once.
    static void TKInitTK();
    /// The id with which it starts: that of tests, if there is one.
    static std::string TK_KEY();
    /// The store that the game came from, as the service writes it.
    static std::string getChannel();

    static void TKEvent(std::string_view name, const Analytics::Parameters& dictionary = {});
    /// With one value, which has the event's own name. Without one, the name is the value too.
    static void TKEventOfValue(std::string_view name, std::optional<std::string> value);
    static void TKEventOfInt(std::string_view name, std::string_view key, int value);
    static void TKEvent_BuyNewCARD() { TKEvent(TKE_BUY_NEW_CARD); }
    /// A match is over: tells its mode, and counts it.
    static void eventOfGameOver();
    static std::string_view nameOfMode(int type);  ///< as events and the log write it

    // Purchases: the service hears of a charge first, and then that it was paid.
    static void OnChargeRequestBase(const Analytics::Charge& charge);
    static void OnChargeRequestOfWinXin(std::string_view orderId, std::string_view iapId, double currencyAmount);
    static void OnChargeSuccess(std::string_view orderId);
    static void payBuy(std::string_view orderId, std::string_view iapId, double currencyAmount);
    /// A product was bought; its price is that of the store's table.
    static void payBuyOfProductId(std::string_view orderId, std::string_view productId);
    static void startCoroutienChargeSuccess(std::string_view orderId, std::string_view productName, double price);
    /// For developers: as if that product had been bought, without a charge.
    static void payBuyOfProductIdOfTest(std::string_view orderId, std::string_view productId);

private:
    bool init_ = false;
};
