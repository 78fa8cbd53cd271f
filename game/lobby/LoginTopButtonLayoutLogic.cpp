/*
 * Polls the children of a row of buttons and turns their answers into what is seen.
 * `RefreshLayout` does it all: events call it for changes that are announced, the timer twice a
 * second for the others, so it must stay cheap and may run at any moment.
 */
#include "game/lobby/LoginTopButtonLayoutLogic.h"

#include "engine/widget/layout/Grid.h"
#include "game/core/EventDispatcher.h"
#include "game/ui/LeadsTo.h"

static const Registered<LoginTopButtonLayoutLogic> registered{"LoginTopButtonLayoutLogic"};

/// Events announce most offers that begin or end. The timer finds those that just run out.
void LoginTopButtonLayoutLogic::onBegin() {
    for (const EventNameList event :
         {eEventUpdateFirstChargeState, eEventBuyHeroActivities_Over, eEventChristmasUpdate})
        EventDispatcher::shared().AddEventListener(event, *this, &LoginTopButtonLayoutLogic::RefreshLayout);
    constexpr float often = 0.5f;
    every(often, often, &LoginTopButtonLayoutLogic::RefreshLayout);
    RefreshLayout();
    if (Grid* grid = object().get<Grid>()) grid->layOut();  // some buttons may have hidden themselves before this began
}

void LoginTopButtonLayoutLogic::RefreshLayout() {
    bool isAny = false, isNew = false;
    for (Object* button : object().children()) {
        if (const ILayerOutItem* item = button->get<ILayerOutItem>()) {
            const bool isThere = item->IsActive();
            // Compared before `setActive`, which would wipe out the difference.
            isNew |= button->isActive() != isThere;
            button->setActive(isThere);
            if (Object* badge = button->child("badge")) badge->setActive(item->hasNews());
        }
        // Outside the `if`, so a child that is no `ILayerOutItem` also keeps the frame visible
        // while it is active.
        isAny |= button->isActive();
    }
    if (Grid* grid = isNew ? object().get<Grid>() : nullptr) grid->layOut();
    if (frame_) frame_->setActive(isAny);
}
