/*
 * Reads the prop table on first demand and then answers from memory. Rows with a `vaid` other than
 * 1 are dropped while loading, so their ids look unknown afterwards.
 */
#include "game/data/props/PropDicDataManager.h"

#include "game/core/SingletonMade.h"
#include "game/core/text/Table.h"

template class Singleton<PropDicDataManager>;

static constexpr std::tuple columns{
    key(0, &PropDicItem::propId),         column(1, &PropDicItem::propType), column(2, &PropDicItem::propName),
    column(3, &PropDicItem::propTagType), column(4, &PropDicItem::vaid),     column(5, &PropDicItem::propSprite).trim(),
};

const std::vector<PropDicItem>& PropDicDataManager::GetAllPropItems() {
    // Empty means not loaded yet; a table without usable rows is read again at each call.
    if (props_.all().empty())
        for (PropDicItem& prop : Table("CSV/prop_config", 1, Table::LastLine::counts).records<PropDicItem>(columns))
            if (prop.vaid == IS_VAID) PutPropItemData(std::move(prop));
    return props_.all();
}

PropDicItem PropDicDataManager::getPropDicItemOfKey(int propId) {
    // Called only to make sure that the table is loaded.
    GetAllPropItems();
    const PropDicItem* prop = props_.find(propId);
    return prop ? *prop : PropDicItem{.propSprite = "weizhi"};
}
