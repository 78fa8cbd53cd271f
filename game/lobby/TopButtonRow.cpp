/*
 * Polls the buttons instead of keeping any state: each button carries an ILayerOutItem that works
 * out its own answer, and RefreshLayout turns the button on or off by it.
 */
#include "game/lobby/TopButtonRow.h"

#include "engine/widget/Grid.h"
#include "game/activities/BuyHeroActivitiesDataManager.h"
#include "game/core/EventDispatcher.h"
#include "game/data/UserDataManager.h"

static const Registered<LoginTopButtonLayoutLogic> registered{"LoginTopButtonLayoutLogic"};

namespace {

/// Its panel may still be to come.
bool isMade(UIType panel) { return panelKinds()[panel].isMade; }

// Gone from the row once the player has made a first charge.
class LayerOutItemFirstCharge final : public ILayerOutItem {
    bool IsActive() const override { return isMade(UI_FirstCharge) && !profile().HasFirstCharge(); }
};
const Registered<LayerOutItemFirstCharge> firstCharge{"LayerOutItemFirstCharge"};

class LayerOutItemLimitBuyHero final : public ILayerOutItem {
    bool IsActive() const override {
        return isMade(UI_BuyHeroActivities) && BuyHeroActivitiesDataManager::Instance()->IsOpen();
    }
};
const Registered<LayerOutItemLimitBuyHero> heroSale{"LayerOutItemLimitBuyHero"};

}  // namespace

void LoginTopButtonLayoutLogic::onBegin() {
    // These events only report later changes, so the row also refreshes itself once at the end of
    // onBegin.
    for (const EventNameList event :
         {eEventUpdateFirstChargeState, eEventBuyHeroActivities_Over, eEventChristmasUpdate})
        EventDispatcher::shared().AddEventListener(event, *this, &LoginTopButtonLayoutLogic::RefreshLayout);
    RefreshLayout();
}

void LoginTopButtonLayoutLogic::RefreshLayout() {
    // A child without an ILayerOutItem keeps the state it has. The grid is laid out after the
    // loop, when every button has its new state.
    for (Object* button : object().children())
        if (const ILayerOutItem* item = button->get<ILayerOutItem>()) button->setActive(item->IsActive());
    object().get<Grid>()->layOut();
}
