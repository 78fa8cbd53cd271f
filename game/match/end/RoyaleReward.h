#pragma once
#include <string>

#include "engine/object/Signal.h"
#include "game/core/Singleton.h"
#include "game/match/end/MatchPoints.h"
#include "game/match/panels/GiftBoxPanelManager.h"

/// The server's reward for the place that the player reached in the last battle royale.
class RoyaleReward : public Shared<RoyaleReward> {
public:
    RewardType ServerRewardType = Coin;
    int ServerRewardNum = 0;
    std::string ServerRewardSession = "0";
    MatchPoints points;

    /// Asks for the reward, once a match. It counts even if it comes when nobody waits for it any more; `came` reports
    /// that.
    static Routine claim();
    Signal<> came;
};
