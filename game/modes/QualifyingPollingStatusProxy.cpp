#include "game/modes/QualifyingPollingStatusProxy.h"

#include "game/core/EventDispatcher.h"
#include "game/core/SingletonMade.h"
#include "game/data/AtSync.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"

template class Singleton<QualifyingPollingStatusProxy>;

/// A season's reward comes before the next match.
static void goOn() {
    EventDispatcher::shared().InvokeEvent(eEventRefreshQualifyingOpenTime);
    Openings::Instance()->wait(Openings::ranked, [] {
        QualifyingDataManager& ranked = *QualifyingDataManager::Instance();
        if (!ranked.IsSeasonReward) {
            QualifyingPollingStatusProxy::Instance()->OnStartCheckStatus();
            return false;
        }
        ranked.IsReceiveNet = true;
        return UIManager::CreateUI(UI_QualifyingSeasonSettlement) != nullptr;
    });
}
static const AtSync rankedMatch{SyncStep::rankedMatch, goOn};
