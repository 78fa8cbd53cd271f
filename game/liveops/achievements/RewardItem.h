#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/data/props/PropVarDataManger.h"

/// So many of a prop, as tables and replies tell it.
using RewardGirdItem = PropVarDataItem;

/// Shows what one gets, `UIPanels/RewardItem`: its picture, its name and how many there are.
class RewardItem : public Component {
public:
    static auto fields() {
        return Fields{child("ItemIcon", &RewardItem::itemIcon), child("ItemName", &RewardItem::itemName)};
    }

    void SetPropGirdItem(RewardGirdItem item);

private:
    Ref<Sprite> itemIcon;
    Ref<Label> itemName;
};
