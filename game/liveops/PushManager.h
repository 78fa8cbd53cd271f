#pragma once
#include "game/core/Singleton.h"

/// Schedules a notification on the phone for the opening of the new free-for-all. The maker's cloud sets the time.
class PushManager : public Singleton<PushManager> {
public:
    static constexpr int NEW_ONEUNLIMITED_PUSH_ID = 1493886789;
    static constexpr const char* SECTION_NEW_ONEUNLIMITED_PUSH_SWITCH = "section_newOneUnlimitedPushSwitch";

    void onStart() { after(5, &PushManager::initNewOneUnlimitedPush); }
    void initNewOneUnlimitedPush();
};
