/*
 * Loads the festival exchanges from a table on first use, finds them by id and builds the text
 * that names one in reports. Lookups go through the loader, so callers need no loading step.
 */
#include "game/activities/tables/ExChangeShipDicDataManager.h"

#include "game/core/SingletonMade.h"
#include "game/core/text/Table.h"

template class Singleton<ExChangeShipDicDataManager>;

static constexpr std::tuple columns{
    key(0, &ExChangeShipDicItem::itemId),
    column(1, &ExChangeShipDicItem::exchangePropId),
    column(2, &ExChangeShipDicItem::exchangePropNum),
    column(3, &ExChangeShipDicItem::propId),
    column(4, &ExChangeShipDicItem::propNum),
    column(5, &ExChangeShipDicItem::limitType),
    column(6, &ExChangeShipDicItem::limitNum),
    column(7, &ExChangeShipDicItem::activityType),
    column(9, &ExChangeShipDicItem::eventContent),
};

const std::vector<ExChangeShipDicItem>& ExChangeShipDicDataManager::GetAllExchanges() {
    return all_.from<Table>("CSV/integral_config", columns);
}

const ExChangeShipDicItem* ExChangeShipDicDataManager::GetExChangeDicItemOfId(int id) {
    // Without this, a lookup before any other call would find nothing.
    GetAllExchanges();
    return all_.find(id);
}

std::string ExChangeShipDicDataManager::getExchangeEventContent(int id) {
    const ExChangeShipDicItem* item = GetExChangeDicItemOfId(id);
    // An unknown id still gives a text that contains its number.
    if (!item) return "未知的兑换项" + std::to_string(id);
    // For id 7 with 3 props named X this gives "ID7道具X : 3".
    return "ID" + std::to_string(id) + "道具" + item->eventContent + " : " + std::to_string(item->propNum);
}
