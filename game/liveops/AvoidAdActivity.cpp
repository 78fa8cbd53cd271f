/*
 * Calls SetCdnData at the adFree sync step, then raises the event for the icon.
 */
#include "game/liveops/AvoidAdActivity.h"

#include "game/core/EventDispatcher.h"
#include "game/data/AtSync.h"

static void openOrClose() {
    AvoidAdActivity::Instance()->SetCdnData();
    EventDispatcher::shared().InvokeEvent(eEventRefreshAvoidAdIcon);
}
static const AtSync offer{SyncStep::adFree, openOrClose};
