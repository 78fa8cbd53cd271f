#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/device/Analytics.h"
#include "game/core/Singleton.h"
#include "game/platform/KqTKEvents.h"

/// Reports what players do to the analytics service. An event has a name and at most one value. As a component of the
/// scene "Main" it starts the service; the functions may be called at any time.
class KqTK : public Singleton<KqTK>, public KqTKEvents {
public:
    void onBegin() override { TKInitTK(); }

    /// Starts the service. Only the first call has an effect.
    static void TKInitTK();
    /// The app id for the service: the test id if there is one.
    static std::string TK_KEY();
    /// The store that the game came from, as the service spells it.
    static std::string getChannel();

    static void TKEvent(std::string_view name, const Analytics::Parameters& dictionary = {});
    /// Sends one value under the event's own name. If there is no value, the name is sent as the value.
    static void TKEventOfValue(std::string_view name, std::optional<std::string> value);
    static void TKEventOfInt(std::string_view name, std::string_view key, int value);
    /// Called when a match is over: reports its mode and counts it.
    static void eventOfGameOver();
    static std::string_view nameOfMode(int type);  ///< as in events and the log

    // Purchases: the service is first told of a charge, and then that it was paid.
    static void OnChargeRequestBase(const Analytics::Charge& charge);
    static void OnChargeRequestOfWinXin(std::string_view orderId, std::string_view iapId, double currencyAmount);
    static void OnChargeSuccess(std::string_view orderId);
    /// Reports a purchase with the price from the store's table.
    static void payBuyOfProductId(std::string_view orderId, std::string_view productId);
    static void startCoroutienChargeSuccess(std::string_view orderId, std::string_view productName, double price);
    /// For developers: reports a purchase as if the product had been bought, without charging anything.
    static void payBuyOfProductIdOfTest(std::string_view orderId, std::string_view productId);

    // Kept for others: the game itself calls none of these
    static void TKEvent_BuyNewCARD() { TKEvent(TKE_BUY_NEW_CARD); }
    static void payBuy(std::string_view orderId, std::string_view iapId, double currencyAmount);

private:
    bool init_ = false;
};
