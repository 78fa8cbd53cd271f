/*
 * Counts results in rounds of four in the saved data, and resets both counters with the fourth.
 */
#include "game/platform/InnerPushManager.h"

#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/platform/DeviceHelper.h"

template class Singleton<InnerPushManager>;

bool InnerPushManager::isCanShowResultInnerPush() {
    constexpr int ofFour = 2, four = 4;
    if (!DeviceHelper::canShowResultInnerCard()) return false;
    const int results = saved().getInnerPushGameOverCount() + 1, shown = saved().getInnerPushResultShowCount();
    const bool isLucky = game().random().real() > 0.5f;
    // At the third result with none shown, 4 - 3 < 2 - 0 forces the card; with one shown, 1 < 1 is
    // false and chance decides.
    const bool mustShow = four - results < ofFour - shown;  // otherwise too few would be shown
    const bool shows = shown < ofFour && (isLucky || mustShow);
    const bool isRoundOver = results >= four;
    saved().setInnerPushGameOverCount(isRoundOver ? 0 : results);
    saved().setInnerPushResultShowCount(isRoundOver ? 0 : shown + (shows ? 1 : 0));
    return shows;
}
