#include "game/ui/shop/PhoneShop.h"

#include "game/data/Till.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/TipsManager.h"

bool PhoneShop::isOpen() {
    const bool isOnline = DeviceHelper::isNetworkReady();
    if (isOnline && DeviceHelper::hasShop()) return true;
    TipsManager::Instance()->showTipOfTID(isOnline ? "check_order_fail_iteminfo"_tid : "no_network_connection"_tid);
    return false;
}

void PhoneShop::open(UIType offer) {
    if (isOpen()) UIManager::CreateUI(offer);
}

void PhoneShop::askForPrices() {
    if (isOpen()) DeviceHelper::QvnRequestProducts();
}

void PhoneShop::buy(std::string_view product) {
    if (isOpen()) Till::Instance()->buy(product);
}
