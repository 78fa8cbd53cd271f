#include "game/activities/BuyHeroActivitiesDataManager.h"

#include "game/core/SingletonMade.h"
#include "game/data/AtSync.h"

template class Singleton<BuyHeroActivitiesDataManager>;

namespace {
/// A server that does not speak of the sale has none.
struct HeroSale {
    std::optional<int> limitHeroStatus = static_cast<int>(BuyHeroActivitiesStatus::Close);
    WIRE(limitHeroStatus)
};

void takeSale(const HeroSale& reply) {
    if (reply.limitHeroStatus) BuyHeroActivitiesDataManager::Instance()->AnalysisNetData(*reply.limitHeroStatus);
}

const AtSync sale{SyncStep::heroSale, takeSale};
}  // namespace
