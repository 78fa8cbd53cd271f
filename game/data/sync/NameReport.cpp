/*
 * Sends the player's name in a routine, and sends again if it changed during the wait.
 */
#include "game/data/sync/NameReport.h"

#include "game/data/UserDataManager.h"
#include "game/data/sync/registerPlayer.h"

namespace {

struct Reports : Shared<Reports> {
    std::weak_ptr<const char> underWay;  // held by the report
};

// The parameter is only held: when the routine ends and releases it, the weak pointer expires and
// reportName can start another.
Routine report([[maybe_unused]] std::shared_ptr<const char> underWay) {
    std::string told;
    do {
        told = profile().NickName();
        co_await registerAs(told, HttpTask(NetConfig::HttpTaskType_REGISTER).quietly());
    } while (told != profile().NickName());
}

}  // namespace

void reportName() {
    std::weak_ptr<const char>& last = Reports::shared().underWay;
    if (!last.expired()) return;
    const auto underWay = std::make_shared<const char>();
    last = underWay;
    UserDataManager::Instance()->run(report(underWay));
}
