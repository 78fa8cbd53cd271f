#pragma once
#include "game/core/Singleton.h"

/// Constants that the live activities, the store and the lobby share, and which activity the player has open.
class ActivityConstant : public Shared<ActivityConstant> {
public:
    int CurChooseActivityId = 0;  ///< the activity whose panels are open
    int wanted = 0;               ///< the festival at which the next panel of shops or eggs opens; 0: the first
    int FROM_WHERE_TO_OPEN = 0;   ///< FROM_FORCE_OPEN_PANEL when the activity panel opened by itself

    bool mSaleActiveOpen = false;  ///< the Christmas sale is on; each sync resets this

    static constexpr int FROM_FORCE_OPEN_PANEL = 1;

    static constexpr int ACTIVITY_TYPE_NULL = 0;
    static constexpr int WEEKEND_ACTIVITY_TYPE = 1;
    static constexpr int DOUBLE_ACTIVITY_TYPE = 2;
    static constexpr int NEW_YEAR_ACTIVITY_TYPE = 3;

    static constexpr int ACHIEVEMENT_IS_NOT_ARRIVED = 1;
    static constexpr int ACHIEVEMENT_IS_ARRIVED_NO_GET = 2;
    static constexpr int ACHIEVEMENT_IS_GOT = 3;

    static constexpr int PROP_COIN_ID = 401;
    static constexpr int PROP_DIAMOND_ID = 402;
    static constexpr int PROP_ID_EGG_NIU = 500;
    static constexpr int PROP_WEEKEND_SCORE_PROP_ID = 601;
    static constexpr int PROP_NEW_YEAR_SCORE_PROP_ID = 603;
    /// The prop that counts the points of a festival.
    static constexpr int pointsOf(int festival) {
        return PROP_WEEKEND_SCORE_PROP_ID - WEEKEND_ACTIVITY_TYPE + festival;
    }

    static constexpr int MONEY_PROP_TYPE = 1;
    static constexpr int ACTIVITY_SCORE_PROP_TYPE = 2;
    static constexpr int SKIN_PROP_TYPE = 3;
    static constexpr int SKIN_PROP_SP_TYPE = 4;
    static constexpr int NIU_EGG_PROP_TYPE = 5;
    static constexpr int SKIN_ROLE_TYPE = 6;

    static constexpr int WEEKEND_EGG_BOX_ID = 1;
    static constexpr int TIME_EGG_BOX_ID = 2;
    static constexpr int NEW_YEAR_BOX_ID = 3;

    static constexpr int EGG_ACTIVITY_NUM_ONE = 1;
    static constexpr int EGG_ACTIVITY_NUM_TEN = 10;
    static constexpr int EGG_ACTIVITY_DEFAULT = 1;
    static constexpr int EGG_ACTIVITY_ADS = 2;
    static constexpr int EGG_ACTIVITY_GOLD = 3;
    static constexpr int EGG_REWARD_LEVEL_1 = 1;
    static constexpr int EGG_REWARD_LEVEL_2 = 2;
    static constexpr int EGG_REWARD_LEVEL_3 = 3;

    static constexpr int MATCH_TIME_ID = 3;
    static constexpr int MATCH_5V5_ID = 5;
    static constexpr int MATCH_BIG_RUN = 9;
};
