#pragma once
#include "game/core/Singleton.h"
#include "game/platform/KqCdnManager.h"

/// The offer to play without ads. The switch file of the game's store opens and closes it.
class AvoidAdActivity : public Singleton<AvoidAdActivity> {
public:
    void SetCdnData() { isActivityOpen = KqCdnManager::Instance()->getCdnData().isAvoidAdActivityOpen; }
    bool IsActivityOpen() const { return isActivityOpen; }

private:
    bool isActivityOpen = false;
};
