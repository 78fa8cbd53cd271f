#include "game/ui/shop/PhoneShop.h"

#include "game/data/Till.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/tips/TipsManager.h"

static bool isOnline() {
    if (DeviceHelper::isNetworkReady()) return true;
    TipsManager::Instance()->showTipOfTID("no_network_connection"_tid);
    return false;
}

void PhoneShop::askForPrices() {
    if (isOnline()) DeviceHelper::QvnRequestProducts();
}

void PhoneShop::buy(std::string_view product) {
    if (isOnline() && DeviceHelper::hasShop()) Till::Instance()->buy(std::string(product));
}
