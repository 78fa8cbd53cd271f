#include "game/platform/GamePurchaseManager.h"

#include <fmt/format.h>

#include "engine/base/Parse.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Notices.h"
#include "game/core/text/JsonObject.h"
#include "game/core/text/Record.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqTK.h"
#include "game/platform/RechargeDoubleSystem.h"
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
    struct Price {
        std::string productId, price;
        WIRE(productId, price)
    };
    Prices prices;
    const auto list = record::parse(purchaseInfo);
    for (std::size_t i = 0, end = list ? record::length(*list).value_or(0) : 0; i < end; ++i)
        if (Price one; record::read(record::element(*list, i), one) && !one.productId.empty() && !one.price.empty())
            prices[one.productId] = one.price;
    return prices;
}

GamePurchaseManager::Pack GamePurchaseManager::packOf(std::string_view product) {
    const auto row = StoreDataManager::Instance()->product(product);
    const int usual = row ? row->count : 0;
    return {usual, usual + RechargeDoubleSystem::Instance()->GetRechargeDoubleOfKey(product).recharge_extra_num};
}

// The shop may report an order twice, so the last orders are remembered. One without a number is known by its product
// and total.

static constexpr std::string_view settledOrders = "settledOrders";  // each on a line, the latest first
static constexpr std::string_view wantedProduct = "wantedProduct";  // until an order of it is reported
static constexpr std::string_view doubtfulPurchases = "doubtfulPurchases";

static std::string nameOf(const Purchase& purchase) {
    constexpr std::array none{"", "null", "\"\""};  // as JSON writes them
    const bool isNumbered = std::ranges::find(none, purchase.orderId) == none.end();
    // Shops write it as a text or as a number, and not always in the same way.
    if (isNumbered) return purchase.orderId.starts_with('"') ? purchase.orderId : '"' + purchase.orderId + '"';
    // After a purchase that seemed to fail, the player may pay for the same again. The first one is then restored.
    return fmt::format("{}{} {}", purchase.isRestored ? "restored " : "", purchase.productId,
                       purchase.diamonds.value_or(0));
}

/// An order that is not over when the next one begins may still be paid during that, or a later one. Some never are, so
/// only a few purchases are in doubt. Returns how many are left.
static int countDoubtful() {
    constexpr int few = 3;
    return saved().getStringValue(wantedProduct, "").empty() ? saved().getIntValue(doubtfulPurchases, 0) : few;
}

/// Remembers an order, and returns whether it is new. Without a number it may look like an earlier one, but the player
/// has just bought that product again.
static bool isNew(const Purchase& purchase) {
    constexpr std::size_t most = 20;
    const std::string name = nameOf(purchase), kept = saved().getStringValue(settledOrders, "");
    auto orders = split(kept, '\n');
    const bool isKnown = std::erase(orders, name) > 0, isNumbered = name.starts_with('"');
    orders.insert(orders.begin(), name);
    orders.resize(std::min(orders.size(), most));
    saved().save(settledOrders, fmt::format("{}", fmt::join(orders, "\n")));

    const bool isWanted = saved().getStringValue(wantedProduct, "") == purchase.productId;
    if (isKnown && (isNumbered || !isWanted)) return false;
    if (isWanted) {
        saved().save(wantedProduct, "");
        saved().save(doubtfulPurchases, std::max(saved().getIntValue(doubtfulPurchases, 0) - 1, 0));
    }
    return true;
}

bool GamePurchaseManager::mayReport() { return countDoubtful() > 0; }

void GamePurchaseManager::buy(std::string_view product) {
    saved().save(doubtfulPurchases, countDoubtful());
    saved().save(wantedProduct, product);
    DeviceHelper::QvnBuyProduct(product);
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

namespace {
/// How a purchase has ended.
struct Result {
    std::optional<int> status, count;
    std::string productId;
    WIRE(status, count, productId)
};
}  // namespace

void GamePurchaseManager::payCallback(std::string_view arg) {
    const auto told = record::parse(arg);
    if (!told || !told->is_object()) return;
    Result result;
    record::readWhatFits(*told, result);
    const int status = result.status.value_or(0);
    if (status == PAY_FAILED_CANCEL) saved().save(wantedProduct, "");
    if (status != PAY_SUCESSED && status != PAY_SUCESSED_RECOVERY) ended();
    if (!result.status) return tellPlayer("check_order_fail_internet"_tid);
    if (status == PAY_FAILED_DATAERROR) return suspected();
    if (const auto excuse = excuseFor(status)) return tellPlayer(*excuse);

    Purchase purchase{
        .productId = result.productId, .diamonds = result.count, .isRestored = status == PAY_SUCESSED_RECOVERY};
    // The order id is passed on exactly as the shop wrote it, so a text keeps its quotes.
    if (told->contains("orderId")) purchase.orderId = textOf((*told)["orderId"]);
    if (status == PAY_SUCESSED) {
        const bool isWhole = !purchase.productId.empty() && !purchase.orderId.empty();
        KqTK::payBuyOfProductId(isWhole ? purchase.orderId : "", isWhole ? purchase.productId : "");
        if (!isWhole) return ended(), tellPlayer("check_order_fail_internet"_tid);
    } else if (!purchase.isRestored || !purchase.diamonds || (*purchase.diamonds <= 0 && purchase.productId.empty())) {
        return;
    }
    if (!isNew(purchase)) return;
    paid(purchase);
    if (!purchase.isRestored) ended();
}
