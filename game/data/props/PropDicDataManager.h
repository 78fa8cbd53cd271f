#pragma once
#include <string>

#include "game/core/Singleton.h"
#include "game/core/text/RowsById.h"

/// A prop is anything that a player can be given. Each has a row in "CSV/prop_config".
struct PropDicItem {
    int propId = 0;
    std::string propSprite;  ///< its icon
    std::string propName;
    int propTagType = 0;
    int propType = 0;  ///< 4: piece of a hero, 6: hero; `ActivityConstant` names the others
    int vaid = 0;      ///< 1: in use
};

/// Knows all props.
class PropDicDataManager : public Singleton<PropDicDataManager> {
public:
    static constexpr int IS_VAID = 1;

    const std::vector<PropDicItem>& GetAllPropItems();
    /// Adds the prop unless its id is already known.
    void PutPropItemData(PropDicItem item) { props_.put(std::move(item)); }
    bool HasHavePropItem(const PropDicItem& item) const { return props_.has(item); }
    /// For an unknown id, returns a prop with a question mark as its icon.
    PropDicItem getPropDicItemOfKey(int propId);

private:
    RowsById<PropDicItem, &PropDicItem::propId> props_;
};
