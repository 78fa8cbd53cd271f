#include "game/data/Till.h"

#include "game/core/NativeDataManager.h"
#include "game/core/Notices.h"
#include "game/core/SingletonMade.h"
#include "game/core/text/Record.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/DoubleRecharge.h"
#include "game/platform/GamePurchaseManager.h"

template class Singleton<Till>;

void Till::onCreate() { GamePurchaseManager::shared().ended.add(*this, &Till::close); }

void Till::buy(const std::string& product) {
    if (open_) return tellPlayer("check_lastorder_not_finish"_tid);
    open_.emplace();
    MoneyTalk::Instance()->wait(MoneyTalk::noDoubt, [this, product](const MoneyTalk::Turn& turn) {
        constexpr float longest = 60;  // seconds
        if (!turn) return close(), tellPlayer("no_network_connection"_tid);
        open_ = turn;
        isAlone_ = true;
        after(longest, [this, begun = std::weak_ptr(turn)] {
            if (!begun.expired()) close();
        });
        GamePurchaseManager::buy(product, profile().diamondsThere());
    });
}

void Till::close() {
    open_.reset();
    isAlone_ = false;
    profile().doubtMoney();
}

int Till::take(const Purchase& order) {
    const int total = *order.diamonds, shown = total - profile().diamondsThere();
    const auto [usual, offered] = GamePurchaseManager::packOf(order.productId);
    int sold = shown != usual && DoubleRecharge::shared().mayCount() ? offered : usual;
    if (std::exchange(isAlone_, false) && !order.isRestored) sold = std::max(shown, usual);
    if (order.productId.empty()) sold = std::max(total - profile().DiamondNum(), 0);
    profile().addDiamonds(sold);
    profile().doubtMoney();
    return sold;
}

void Till::takeOldOrders() {
    struct Order {
        int total = 0, bought = 0;
        WIRE(total, bought)
    };
    constexpr std::string_view key = "untakenSales";
    NativeDataManager& saved = *NativeDataManager::Instance();
    const auto orders = record::decode<std::vector<Order>>(saved.getStringValue(key, "[]"));
    for (const auto& [total, bought] : orders.value_or(std::vector<Order>()))
        profile().addDiamonds(bought > 0 ? bought : total - profile().DiamondNum());
    saved.save(key, "[]");
}
