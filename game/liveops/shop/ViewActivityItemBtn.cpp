#include "game/liveops/shop/ViewActivityItemBtn.h"

#include "game/liveops/festival/FestivalLook.h"
#include "game/ui/LanguageManager.h"

static const Registered<ViewActivityItemBtn> registered{"ViewActivityItemBtn"};

void ViewActivityItemBtn::SetCurActivityItem(const ActivityVarItem& item) {
    curActivityItem = item;
    const FestivalLook& look = FestivalLook::of(item.ActivityId);
    title->setPicture(look.sign);
    cover_->setPicture(look.tab);
    name_->setText(text(look.name));
}
