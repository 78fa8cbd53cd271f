#pragma once
#include "game/core/NativeDataManager.h"
#include "game/platform/channels/KqCdnManager.h"

/// The offer to play without ads. A settings file from the maker opens and closes it.
class AvoidAdActivity : public Singleton<AvoidAdActivity> {
public:
    void SetCdnData() { isActivityOpen = KqCdnManager::Instance()->getCdnData().isAvoidAdActivityOpen; }

    // Kept for others: the game itself calls none of these
    bool IsActivityOpen() const { return isActivityOpen; }
    bool CanAvoidAd() const {
        const bool isOffered = isActivityOpen || saved().getBoolValue(LOCAL_IS_ACTIVITY_OPEN_BUY, false);
        return isOffered && saved().getWeekCardCommonRemain() >= 0;
    }
    /// A player who buys a card during the offer keeps its benefit.
    void SetLocalBuyCardMessage() const { saved().save(LOCAL_IS_ACTIVITY_OPEN_BUY, isActivityOpen); }

private:
    static constexpr const char* LOCAL_IS_ACTIVITY_OPEN_BUY = "LOCAL_IS_ACTIVITY_OPEN_BUY";

    bool isActivityOpen = false;
};
