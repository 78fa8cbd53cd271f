#pragma once
#include <string>

#include "engine/object/Signal.h"
#include "game/core/Singleton.h"
#include "game/match/end/MatchPoints.h"
#include "game/match/panels/GiftBoxPanelManager.h"

/// What the server gives for the last place that the player had in a battle royale.
class RoyaleReward : public Shared<RoyaleReward> {
public:
    RewardType ServerRewardType = Coin;
    int ServerRewardNum = 0;
    std::string ServerRewardSession = "0";
    MatchPoints points;

    /// Asks for it, once a match. What it brings counts also when nobody waits for it any more; then it is told here.
    static Routine claim();
    Signal<> came;
};
