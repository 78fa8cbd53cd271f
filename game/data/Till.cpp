#include "game/data/Till.h"

#include "engine/store/Store.h"
#include "engine/widget/Touches.h"
#include "game/core/Notices.h"
#include "game/core/SingletonMade.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/DoubleRecharge.h"
#include "game/data/sync/AccountSync.h"
#include "game/platform/GamePurchaseManager.h"

template class Singleton<Till>;

void Till::onCreate() {
    GamePurchaseManager::shared().ended.add(*this, &Till::close);
    // The phone's shop lies over the game, so whoever touches the game has left it, even if the shop never says so.
    game().part<Touches>().touched.add(*this, [this] {
        constexpr double opening = 1;  // second, in which the rest of a double tap still comes through
        if (open_ && game().time() > opened_ + opening) close();
    });
}

bool Till::canSell() {
    const bool isFull = Game::current().part<Store>().isFailing();
    if (isFull) tellPlayer("storage_full"_tid);
    return !isFull;
}

void Till::buy(std::string_view product) {
    if (!canSell() || open_) return;
    open_.emplace();
    opened_ = game().time();
    MoneyTalk::Instance()->goAhead([this](const MoneyTalk::Turn& turn) {
        if (open_) open_ = turn;
    });
    isAlone_ = *open_ && !profile().isMoneyDoubted();
    GamePurchaseManager::buy(product, profile().diamondsThere());
}

void Till::close() {
    open_.reset();
    isAlone_ = false;
    catchUp();
}

/// How many diamonds an order has brought. `isAlone`: only this order can have changed the server's balance.
static int soldBy(const Purchase& order, bool isAlone) {
    const auto [usual, offered] = GamePurchaseManager::packOf(order.productId);
    const int listed = DoubleRecharge::shared().mayCount() ? offered : usual;
    if (!order.diamonds) return listed;
    if (*order.diamonds <= 0) return 0;
    if (order.productId.empty()) return std::max(*order.diamonds - profile().DiamondNum(), 0);
    const int shown = *order.diamonds - profile().diamondsThere();
    if (isAlone) return std::max(shown, 0);
    return shown == usual ? usual : listed;
}

int Till::take(const Purchase& order) {
    const int sold = soldBy(order, std::exchange(isAlone_, false) && !order.isRestored);
    profile().addDiamonds(sold);
    catchUp();
    return sold;
}

/// The phone's shop may have changed the server's balance.
void Till::catchUp() {
    profile().doubtMoney();
    after(0, [] { AccountSync::Instance()->syncUserData(); });  // once everything was delivered
}
