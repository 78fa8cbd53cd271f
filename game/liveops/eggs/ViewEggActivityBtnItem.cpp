/*
 * Fills a tab from two sources: the festival gives both pictures, while the box's row of limits
 * gives the name and decides about the corner mark.
 */
#include "game/liveops/eggs/ViewEggActivityBtnItem.h"

#include "game/activities/Festival.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<ViewEggActivityBtnItem> registered{"ViewEggActivityBtnItem"};

void ViewEggActivityBtnItem::SetCurBtnDesc(const BoxEggActivityVarItem& box) {
    boxEggActivityVarItem = box;
    const Festival& look = Festival::of(box.boxId);
    // The box must have such a row.
    const BoxLimitDicItem& terms = *box.GetBoxLimitDicItem();
    btnSp->setPicture(look.tab);
    sign_->setPicture(look.sign);
    name_->setText(text("{box_limit_config.boxName}"_tids(terms.boxName)));
    cornerSp->setActive(terms.hasMark());
}
