#include "game/data/props/PropDicDataManager.h"

#include <algorithm>

#include "game/core/SingletonMade.h"
#include "game/core/text/Table.h"

template class Singleton<PropDicDataManager>;

static constexpr std::tuple columns{
    key(0, &PropDicItem::propId),         column(1, &PropDicItem::propType), column(2, &PropDicItem::propName),
    column(3, &PropDicItem::propTagType), column(4, &PropDicItem::vaid),     column(5, &PropDicItem::propSprite).trim(),
};

const std::vector<PropDicItem>& PropDicDataManager::GetAllPropItems() {
    if (allPropItems_.empty())
        for (PropDicItem& prop : Table("CSV/prop_config", 1, Table::LastLine::counts).records<PropDicItem>(columns))
            if (prop.vaid == IS_VAID) PutPropItemData(std::move(prop));
    return allPropItems_;
}

bool PropDicDataManager::HasHavePropItem(const PropDicItem& item) const {
    return std::ranges::find(allPropItems_, item.propId, &PropDicItem::propId) != allPropItems_.end();
}

void PropDicDataManager::PutPropItemData(PropDicItem item) {
    if (!HasHavePropItem(item)) allPropItems_.push_back(std::move(item));
}

PropDicItem PropDicDataManager::getPropDicItemOfKey(int propId) {
    const auto& props = GetAllPropItems();
    const auto prop = std::ranges::find(props, propId, &PropDicItem::propId);
    return prop == props.end() ? PropDicItem{.propSprite = "weizhi"} : *prop;
}
