#pragma once
#include "game/core/Singleton.h"

/// Lets the phone tell the player when the new free-for-all opens; the maker's cloud says when that is.
class PushManager : public Singleton<PushManager> {
public:
    static constexpr int NEW_ONEUNLIMITED_PUSH_ID = 1493886789;
    static constexpr const char* SECTION_NEW_ONEUNLIMITED_PUSH_SWITCH = "section_newOneUnlimitedPushSwitch";

    void onStart() { after(5, &PushManager::initNewOneUnlimitedPush); }
    void initNewOneUnlimitedPush();
};
