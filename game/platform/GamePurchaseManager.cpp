#include "game/platform/GamePurchaseManager.h"

#include "game/core/JsonObject.h"
#include "game/platform/KqTK.h"
#include "game/platform/StoreDataManager.h"

std::string GamePurchaseManager::getProductIds() {
    Json ids = Json::array();
    for (const DiamondItemData& item : StoreDataManager::Instance()->getDiamondDataList()) ids.push_back(item.id);
    ids.push_back("nyear_hero_1");
    return textOf(ids);
}

void GamePurchaseManager::payCallback(std::string_view arg) {
    const Json result = Json::parse(arg, nullptr, false);
    if (!result.is_object()) return;
    const auto whole = [&](const char* name) {
        const auto found = result.find(name);
        return found != result.end() && found->is_number_integer() ? found->get<int>() : -1;
    };
    const int status = whole("status"), diamonds = whole("count");
    if (status != PAY_SUCESSED && status != PAY_SUCESSED_RECOVERY) return;
    if (status == PAY_SUCESSED) {
        const bool isWhole =
            result.contains("orderId") && result.contains("productId") && result["productId"].is_string();
        // The order is told as the shop wrote it: a text keeps its quotes.
        if (isWhole)
            KqTK::payBuyOfProductId(textOf(result["orderId"]), result["productId"].get<std::string>());
        else
            KqTK::payBuyOfProductId("", "");
        if (!isWhole) return;
    }
    if (diamonds > 0) paid(diamonds);
}
