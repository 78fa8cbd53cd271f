#include "game/data/live/BuyHeroActivitiesDataManager.h"

#include "game/data/AtSync.h"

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
