/*
 * Reads a switch and a start time from the cloud, then cancels the phone's notification or
 * schedules it with translated texts.
 */
#include "game/liveops/PushManager.h"

#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/platform/CloudSection.h"
#include "game/ui/text/LanguageManager.h"

template class Singleton<PushManager>;

namespace {
struct NewOneUnLimitedPushConfig {
    int new_one_unlimited_push_open = 0;
    int new_one_unlimited_push_starttime = 0;  // Unix time in seconds
    WIRE(new_one_unlimited_push_open, new_one_unlimited_push_starttime)
};
}  // namespace

void PushManager::initNewOneUnlimitedPush() {
    Debugger::Log("the notice of the new free-for-all: " +
                  DeviceHelper::getCloudData(2, SECTION_NEW_ONEUNLIMITED_PUSH_SWITCH));
    const auto config = cloudSection<NewOneUnLimitedPushConfig>(SECTION_NEW_ONEUNLIMITED_PUSH_SWITCH);
    // Without a config, an earlier schedule is left alone. Only an explicit 0 in the switch
    // cancels it.
    if (!config) return;
    if (config->new_one_unlimited_push_open == 0) return DeviceHelper::cancelNoticeBoard(NEW_ONEUNLIMITED_PUSH_ID);

    // The delay is in milliseconds: a start 600 seconds ahead gives 600000.
    const std::int64_t delay = (config->new_one_unlimited_push_starttime - game().clock().unixSeconds()) * 1000;
    // A start time that has passed, or the default 0, schedules nothing.
    if (delay <= 0) return;
    const LanguageManager& texts = *LanguageManager::Instance();
    DeviceHelper::setNoticeBoard(NEW_ONEUNLIMITED_PUSH_ID, texts.getLanguageByTID("tips_openonline"_tid),
                                 texts.getLanguageByTID("tips_notification"_tid), delay);
}
