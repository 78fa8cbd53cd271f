#include "game/activities/BuyHeroActivitiesDataManager.h"
#include "game/data/UserDataManager.h"
#include "game/ui/LeadsTo.h"
#include "game/ui/Promotions.h"

namespace {

/// The first purchase is offered until it was made.
class LayerOutItemFirstCharge final : public LeadsTo {
    bool IsActive() const override { return LeadsTo::IsActive() && !profile().HasFirstCharge(); }
    void open() override { Promotions::Instance()->openFirstCharge(); }
};
const Registered<LayerOutItemFirstCharge> firstCharge{"LayerOutItemFirstCharge"};

/// A hero that is on sale for some days.
class LayerOutItemLimitBuyHero final : public LeadsTo {
    bool IsActive() const override { return LeadsTo::IsActive() && BuyHeroActivitiesDataManager::Instance()->IsOpen(); }
};
const Registered<LayerOutItemLimitBuyHero> heroSale{"LayerOutItemLimitBuyHero"};

}  // namespace
