#include "game/platform/StoreDataManager.h"

#include "game/core/SingletonMade.h"
#include "game/core/Table.h"

template class Singleton<StoreDataManager>;

static constexpr std::tuple diamondColumns{
    key(0, &DiamondItemData::id),         column(1, &DiamondItemData::description),
    column(2, &DiamondItemData::count),   column(3, &DiamondItemData::weekCardcount),
    column(4, &DiamondItemData::tag),     column(5, &DiamondItemData::price),
    column(6, &DiamondItemData::zhekou),  column(7, &DiamondItemData::type),
    column(8, &DiamondItemData::picId),   column(9, &DiamondItemData::cardType),
    column(10, &DiamondItemData::isShow),
};

std::vector<DiamondItemData> StoreDataManager::getDiamondDataList() const {
    auto items = Table("CSV/store_diamond", 1, Table::LastLine::counts).records<DiamondItemData>(diamondColumns);
    std::erase_if(items, [](const DiamondItemData& item) { return item.isShow == 0; });
    return items;
}
