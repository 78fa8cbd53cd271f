#include "game/data/sync/NameReport.h"

#include "game/data/UserDataManager.h"
#include "game/data/sync/registerPlayer.h"

Routine reportName() {
    co_await registerAs(profile().NickName(), HttpTask(NetConfig::HttpTaskType_REGISTER).quietly());
}
