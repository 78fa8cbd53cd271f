/*
 * Loads the terms of the boxes from a table on first use and keeps them by `boxId`.
 */
#include "game/activities/tables/BoxLimitDicManager.h"

#include "game/core/SingletonMade.h"
#include "game/core/text/Table.h"

template class Singleton<BoxLimitDicManager>;

using Item = BoxLimitDicItem;
static constexpr std::tuple columns{
    key(0, &Item::boxId),       column(4, &Item::adcLimitNum), column(6, &Item::costEggNums), column(7, &Item::boxName),
    column(8, &Item::boxTitle), column(9, &Item::diamondNum),  column(10, &Item::coinEggNum)};

const std::vector<Item>& BoxLimitDicManager::GetAllListBoxLimitDicItem() {
    // If two lines share a `boxId`, the first one stays.
    return rows_.from<Table>("CSV/box_limit_config", columns);
}
