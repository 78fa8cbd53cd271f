#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/data/props/PropVarDataManger.h"

/// A prop and its number, as in tables and replies.
using RewardGirdItem = PropVarDataItem;

/// Shows a reward, `UIPanels/RewardItem`: its picture, name and number.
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
