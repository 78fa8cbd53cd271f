#include "game/platform/GamePurchaseManager.h"

#include "engine/base/Parse.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Notices.h"
#include "game/core/text/JsonObject.h"
#include "game/platform/KqTK.h"
#include "game/platform/StoreDataManager.h"

std::string GamePurchaseManager::getProductIds() {
    Json ids = Json::array();
    for (const DiamondItemData& item : StoreDataManager::Instance()->getDiamondDataList()) ids.push_back(item.id);
    ids.push_back("nyear_hero_1");
    return textOf(ids);
}

void GamePurchaseManager::sendPurchaseInfo(std::string_view purchaseInfo) {
    const Prices prices = parsePurchaseJson(purchaseInfo);
    curPurchaseinfo = prices.empty() ? "" : purchaseInfo;
    priced(prices);
}

GamePurchaseManager::Prices GamePurchaseManager::parsePurchaseJson(std::string_view purchaseInfo) {
    Prices prices;
    const Json list = Json::parse(purchaseInfo, nullptr, false);
    if (!list.is_array()) return prices;
    for (const Json& entry : list)
        if (entry.is_object() && entry.value("productId", Json()).is_string() &&
            entry.value("price", Json()).is_string())
            prices[entry["productId"]] = entry["price"];
    return prices;
}

/// The shop may report an order twice, so the last orders are remembered. An order without a number always counts as
/// new.
static bool isNew(const std::string& order) {
    constexpr std::string_view key = "settledOrders";
    constexpr std::size_t most = 20;
    constexpr std::array none{"", "null", "\"\""};  // as JSON writes them
    if (std::ranges::find(none, order) != none.end()) return true;
    const std::string kept = NativeDataManager::Instance()->getStringValue(key, "");
    const auto orders = split(kept, '\n');
    if (std::ranges::find(orders, order) != orders.end()) return false;
    std::string all = order;
    for (const std::string_view old : std::span(orders).first(std::min(orders.size(), most - 1)))
        all.append("\n").append(old);
    NativeDataManager::Instance()->save(key, all);
    return true;
}

/// The message for a purchase that failed.
static std::optional<TextId> excuseFor(int status) {
    using enum GamePurchaseManager::PayStatus;
    constexpr std::pair<int, TextId> excuses[]{{PAY_FAILED, "check_order_fail_pay"_tid},
                                               {PAY_FAILED_NETERROR, "check_order_fail_internet"_tid},
                                               {PAY_FAILED_SEVERERROR, "check_order_fail_internet"_tid},
                                               {PAY_FAILED_CANCEL, "buy_cancel"_tid},
                                               {PAY_FAILED_HAS_REMAIN_ORDER, "check_lastorder_not_finish"_tid}};
    const auto* excuse = std::ranges::find(excuses, status, &std::pair<int, TextId>::first);
    return excuse == std::end(excuses) ? std::nullopt : std::optional(excuse->second);
}

void GamePurchaseManager::payCallback(std::string_view arg) {
    const Json result = Json::parse(arg, nullptr, false);
    if (!result.is_object()) return;
    const auto whole = [&](const char* name) {
        const auto found = result.find(name);
        return found != result.end() && found->is_number_integer() ? std::optional(found->get<int>()) : std::nullopt;
    };
    const auto status = whole("status");
    if (!status) return tellPlayer("check_order_fail_internet"_tid);
    if (status == PAY_FAILED_DATAERROR) return suspected();
    if (const auto excuse = excuseFor(*status)) return tellPlayer(*excuse);

    Purchase purchase{.diamonds = whole("count"), .isRestored = status == PAY_SUCESSED_RECOVERY};
    if (purchase.diamonds <= 0) purchase.diamonds.reset();
    if (result.contains("productId") && result["productId"].is_string()) purchase.productId = result["productId"];
    // The order id is passed on exactly as the shop wrote it, so a text keeps its quotes.
    if (result.contains("orderId")) purchase.orderId = textOf(result["orderId"]);
    if (status == PAY_SUCESSED) {
        const bool isWhole = !purchase.productId.empty() && !purchase.orderId.empty();
        KqTK::payBuyOfProductId(isWhole ? purchase.orderId : "", isWhole ? purchase.productId : "");
        if (!isWhole) return tellPlayer("check_order_fail_internet"_tid);
    } else if (!purchase.isRestored || (!purchase.diamonds && purchase.productId.empty())) {
        return;
    }
    if (isNew(purchase.orderId)) paid(purchase);
}
