#pragma once
#include <vector>

#include "game/data/ActivityConstant.h"
#include "game/data/ClaimReplies.h"
#include "game/data/props/PropVarDataManger.h"
#include "game/net/Ask.h"

/// A draw from the egg machine. The prizes are the player's in the frame in which the answer comes, whatever has become
/// of the panel.
struct EggDraw {
    int boxId = 0;
    int num = ActivityConstant::EGG_ACTIVITY_NUM_ONE;
    int openType = ActivityConstant::EGG_ACTIVITY_DEFAULT;  ///< how it is paid

    Later<Answer<OpenActivityData>> send() const;
};

/// How many egg coins the player has.
int eggCoins();

/// What an egg held, and what the player got for it: something else where that was of no use.
struct EggPrize {
    PropVarDataItem drawn, given;

    bool isGivenAsDrawn() const { return drawn.propId == given.propId; }
    bool isNewHero() const {
        return isGivenAsDrawn() && given.GetPropDicItem().propType == ActivityConstant::SKIN_ROLE_TYPE;
    }
    static std::vector<EggPrize> of(const OpenActivityData& answer);
};
