#pragma once
#include <string>
#include <vector>

#include "game/core/Singleton.h"

/// What a prop is: everything that a player can be given has a row in "CSV/prop_config".
struct PropDicItem {
    int propId = 0;
    std::string propSprite;  ///< its icon
    std::string propName;
    int propTagType = 0;
    int propType = 0;  ///< 4: piece of a hero, 6: hero; `ActivityConstant` names the others
    int vaid = 0;      ///< 1: in use
};

/// Knows every prop.
class PropDicDataManager : public Singleton<PropDicDataManager> {
public:
    static constexpr int IS_VAID = 1;

    const std::vector<PropDicItem>& GetAllPropItems();
    /// Keeps the prop, unless there is one with its id.
    void PutPropItemData(PropDicItem item);
    bool HasHavePropItem(const PropDicItem& item) const;
    /// For an unknown prop, one that shows a question mark.
    PropDicItem getPropDicItemOfKey(int propId);

private:
    std::vector<PropDicItem> allPropItems_;
};
