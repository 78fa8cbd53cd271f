#include "game/liveops/achievements/RewardItem.h"

#include "game/ui/text/PropText.h"

static const Registered<RewardItem> registered{"RewardItem"};

void RewardItem::SetPropGirdItem(RewardGirdItem item) {
    itemIcon->setPicture("{prop_config.propSprite}"_pictures(item.GetPropDicItem().propSprite));
    itemName->setText(propText(item.propId) + " x" + std::to_string(item.propNum));
}
