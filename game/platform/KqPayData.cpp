/*
 * Keeps the store's product list from the first start that finds it empty, and searches it by id.
 */
#include "game/platform/KqPayData.h"

#include <algorithm>

#include "game/core/debug/Debugger.h"

static const Registered<KqPayData> registered{"KqPayData"};

namespace {
struct Products : Shared<Products> {
    std::vector<DiamondItemData> list;
};
}  // namespace

const std::vector<DiamondItemData>& KqPayData::list() { return Products::shared().list; }

void KqPayData::onBegin() {
    // A filled list is never replaced here, so pointers handed out by GetDiamondItemDataOfID stay
    // valid when another scene's component begins.
    if (list().empty()) Products::shared().list = StoreDataManager::Instance()->getDiamondDataList();
}

const DiamondItemData* KqPayData::GetDiamondItemDataOfID(std::string_view productId) {
    if (list().empty()) Debugger::Log("购买道具信息为空");
    const auto item = std::ranges::find(list(), productId, &DiamondItemData::id);
    return item == list().end() ? nullptr : &*item;
}
