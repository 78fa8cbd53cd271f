/*
 * Builds the lists of diamond and coin offers from two tables and removes the rows that are not
 * for sale. Nothing is kept between calls, so a caller that needs a list several times should hold
 * on to the result. The lookup of one product goes through the filtered diamond list and therefore
 * shares its rules.
 */
#include "game/platform/StoreDataManager.h"

#include "game/core/SingletonMade.h"
#include "game/core/text/Table.h"

template class Singleton<StoreDataManager>;

// Columns are bound by position, so moving a column in the table means changing its number here.
static constexpr std::tuple diamondColumns{
    key(0, &DiamondItemData::id),         column(1, &DiamondItemData::description),
    column(2, &DiamondItemData::count),   column(3, &DiamondItemData::weekCardcount),
    column(4, &DiamondItemData::tag),     column(5, &DiamondItemData::price),
    column(6, &DiamondItemData::zhekou),  column(7, &DiamondItemData::type),
    column(8, &DiamondItemData::picId),   column(9, &DiamondItemData::cardType),
    column(10, &DiamondItemData::isShow),
};

static constexpr std::tuple coinColumns{
    key(0, &GlodItemData::id),       column(1, &GlodItemData::description),    column(2, &GlodItemData::count),
    column(3, &GlodItemData::tag),   column(4, &GlodItemData::consumeDiamond), column(5, &GlodItemData::zhekou),
    column(6, &GlodItemData::picId), column(7, &GlodItemData::isShow),
};

std::vector<DiamondItemData> StoreDataManager::getDiamondDataList() const {
    auto items = Table("CSV/store_diamond", 1, Table::LastLine::counts).records<DiamondItemData>(diamondColumns);
    // Only 0 hides a diamond row; a number outside `Place`, such as 7, stays in the list.
    std::erase_if(items, [](const DiamondItemData& item) { return item.isShow == 0; });
    return items;
}

std::vector<GlodItemData> StoreDataManager::getGlodDataList() const {
    auto items = Table("CSV/store_glod", 1, Table::LastLine::counts).records<GlodItemData>(coinColumns);
    // Stricter than for diamonds: a row with isShow 2 is kept there but dropped here.
    std::erase_if(items, [](const GlodItemData& item) { return item.isShow != 1; });
    return items;
}

std::optional<DiamondItemData> StoreDataManager::product(std::string_view id) const {
    // The list is a temporary that lives until the loop ends, so the match is returned as a copy.
    // A hidden product is not found, even though it has a row.
    for (const DiamondItemData& item : getDiamondDataList())
        if (item.id == id) return item;
    return std::nullopt;
}
