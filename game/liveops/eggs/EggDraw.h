#pragma once
#include <vector>

#include "game/data/ActivityConstant.h"
#include "game/data/ClaimReplies.h"
#include "game/data/props/PropVarDataManger.h"
#include "game/net/Ask.h"

/// A draw from the egg machine. The player owns the prizes as soon as the answer comes, even if the panel has closed.
struct EggDraw {
    int boxId = 0;
    int num = ActivityConstant::EGG_ACTIVITY_NUM_ONE;
    int openType = ActivityConstant::EGG_ACTIVITY_DEFAULT;  ///< how the player pays

    Later<Answer<OpenActivityData>> send() const;
};

/// The player's egg coins.
int eggCoins();

/// What an egg contained, and what the player got for it: something else if the prize would have been of no use.
struct EggPrize {
    PropVarDataItem drawn, given;

    bool isGivenAsDrawn() const { return drawn.propId == given.propId; }
    bool isNewHero() const {
        return isGivenAsDrawn() && given.GetPropDicItem().propType == ActivityConstant::SKIN_ROLE_TYPE;
    }
    static std::vector<EggPrize> of(const OpenActivityData& answer);
};
