/*
 * Dresses a tab for one festival: it stores the item and takes the sign, cover and name from the
 * `Festival` with its `ActivityId`.
 */
#include "game/liveops/shop/ViewActivityItemBtn.h"

#include "game/activities/Festival.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<ViewActivityItemBtn> registered{"ViewActivityItemBtn"};

void ViewActivityItemBtn::SetCurActivityItem(const ActivityVarItem& item) {
    curActivityItem = item;
    const Festival& look = Festival::of(item.ActivityId);
    title->setPicture(look.sign);
    cover_->setPicture(look.tab);
    name_->setText(text(look.name));
}
