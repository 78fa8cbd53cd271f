/*
 * Decides whether a store page is of use: with diamonds on offer either page is, otherwise only
 * the coin page, and only if the player's diamonds buy at least one entry.
 */
#include "game/ui/shop/StoreFront.h"

#include <algorithm>

#include "game/data/UserDataManager.h"
#include "game/platform/StoreDataManager.h"

/// Coins cost diamonds.
bool StoreFront::sells(UIType page) {
    if (!DeviceHelper::isNetworkReady()) return false;
    const auto isAffordable = [](const GlodItemData& coins) { return coins.consumeDiamond <= profile().DiamondNum(); };
    return hasDiamonds() || (page == UI_GlodCoinStore &&
                             std::ranges::any_of(StoreDataManager::Instance()->getGlodDataList(), isAffordable));
}
