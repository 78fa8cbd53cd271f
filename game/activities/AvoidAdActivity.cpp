/*
 * Copies the offer's flag from the CDN settings at the adFree sync step, and only then raises the
 * icon's refresh event.
 */
#include "game/activities/AvoidAdActivity.h"

#include "game/core/EventDispatcher.h"
#include "game/core/SingletonMade.h"
#include "game/data/AtSync.h"

template class Singleton<AvoidAdActivity>;

static void openOrClose() {
    AvoidAdActivity::Instance()->SetCdnData();
    EventDispatcher::shared().InvokeEvent(eEventRefreshAvoidAdIcon);
}
static const AtSync offer{SyncStep::adFree, openOrClose};
