#include "game/data/Till.h"

#include "engine/store/Store.h"
#include "engine/widget/Touches.h"
#include "game/core/Notices.h"
#include "game/core/SingletonMade.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/DoubleRecharge.h"
#include "game/platform/GamePurchaseManager.h"

template class Singleton<Till>;

static constexpr double doubleTap = 1;  // second

void Till::onCreate() {
    GamePurchaseManager::shared().ended.add(*this, &Till::close);
    // The phone's shop lies over the game, so whoever presses something there has left it, even if the shop never says
    // so. A thumb beside the price proves nothing: the phone may still be opening its shop.
    game().part<Touches>().pressed.add(*this, [this] {
        if (opened_ && game().clock().real() > *opened_ + doubleTap) close();
    });
}

bool Till::canSell() {
    const bool isFull = Game::current().part<Store>().isFailing();
    if (isFull) tellPlayer("storage_full"_tid);
    return !isFull;
}

void Till::buy(std::string_view product) {
    const double now = game().clock().real();
    if (!canSell() || (opened_ && now <= *opened_ + doubleTap)) return;
    const bool isOnly = !GamePurchaseManager::mayReport();
    if (opened_) close();  // that order may still be reported, but not in this one's turn
    opened_ = now;
    MoneyTalk::Instance()->wait(MoneyTalk::agreement, [this, isOnly](const MoneyTalk::Turn& turn) {
        if (!opened_) return;
        turn_ = turn;
        isAlone_ = turn && isOnly;
    });
    GamePurchaseManager::buy(product);
}

void Till::close() {
    opened_.reset();
    turn_.reset();
    isAlone_ = false;
    MoneyTalk::Instance()->tellProfile();  // something may have been sold all the same
}

/// How many diamonds an order has brought. `isAlone`: only this order can have changed the server's balance.
static int soldBy(const Purchase& order, bool isAlone) {
    const auto [usual, offered] = GamePurchaseManager::packOf(order.productId);
    const int listed = DoubleRecharge::shared().mayCount() ? offered : usual;
    if (!order.diamonds) return listed;
    if (*order.diamonds <= 0) return 0;
    if (order.productId.empty()) return std::max(*order.diamonds - profile().DiamondNum(), 0);
    const int shown = *order.diamonds - profile().diamondsThere();
    if (isAlone && shown > 0) return shown;
    return shown == usual ? usual : listed;
}

int Till::take(const Purchase& order) {
    const int sold = soldBy(order, isAlone_ && !order.isRestored);
    isAlone_ = isAlone_ && sold == 0;
    profile().addDiamonds(sold);
    MoneyTalk::Instance()->tellProfile();
    return sold;
}
