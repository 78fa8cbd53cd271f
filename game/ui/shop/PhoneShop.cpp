/*
 * Puts one check in front of opening an offer, asking for prices and buying. If it fails, the
 * request is dropped, not kept for later.
 */
#include "game/ui/shop/PhoneShop.h"

#include "game/data/Till.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"

bool PhoneShop::isOpen() {
    if (!hasNetwork()) return false;
    // The network is tested first, so this message appears only when that test has passed.
    if (!DeviceHelper::hasShop()) tellPlayer("check_order_fail_iteminfo"_tid);
    return DeviceHelper::hasShop();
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
