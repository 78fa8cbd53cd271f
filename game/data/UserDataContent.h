#pragma once
#include "game/data/HeroSkinManager.h"
#include "game/data/UserArenaData.h"
#include "game/liveops/AllActivityVarSystem.h"
#include "game/liveops/DoubleRechargeData.h"
#include "game/liveops/NianShouDataManager.h"
#include "game/modes/QualifyingRewardCfg.h"

/// What the profile sync sends and gets (40).

struct ServerUserArenaData {
    int highFirstUnlock = 0;
    std::vector<ServerUserArenaItemData> list;
    WIRE(highFirstUnlock, list)
};

struct SendUserDataContent {
    int userId = -1;
    std::string deviceId, oldHardid;
    int idType = 0;
    int timeZone = 0;  ///< hours ahead of UTC, and 12
    int channelId = 0;
    int battleReliveType = 0, ReliveNumEveryBattle = 0, isDomestic = 0;

    int currentSkinId = -1, currentResSkinId = -1;
    int coin = 0, diamond = 0;
    int isNewUser = 0;  ///< 1: the tutorial was played
    int finalScore = 0;
    ServerUserArenaData arenaData;
    std::vector<SkinData> skinData;
    WIRE(userId, deviceId, oldHardid, idType, timeZone, channelId, battleReliveType, ReliveNumEveryBattle, isDomestic,
         currentSkinId, currentResSkinId, coin, diamond, isNewUser, finalScore, arenaData, skinData)
};

/// The money and the heroes that the server holds for the player.
struct RecvGameDataContent {
    std::optional<int> coin, diamond;
    std::string arenaList, skinList;  ///< numbers with commas between them
    WIRE(coin, diamond, arenaList, skinList)

    std::vector<int> getUnlockSkinList() const;
    std::vector<int> getUnlockArenaList() const;
};

/// The player's profile, and the day's state of everything that the server switches. What does not come stays as it
/// was, but for the few whose absence says something.
struct RecvUserDataContent {
    std::optional<RecvGameDataContent> gamedata;
    std::vector<ServerUserArenaItemData> arenaData;
    std::optional<int> firstCharge;  ///< 1: the first-purchase offer was used
    std::optional<int> isNewUser;    ///< not 0: the tutorial was played, on whichever device
    std::optional<int> adDiamondNum, settlementCoinMultiple;

    // Gift boxes, week cards, the prices of reviving
    std::optional<int> boxTimeOver, videoTimeOver, levelLimit;
    std::optional<int> perpetual, common, commonRemain, advance, advanceRemain;
    std::optional<int> battleReviveType, reviveBaseCoin;
    std::optional<double> revivePow, reviveBaseDiamond;

    // Gifts of seven days
    std::optional<int> userSevenLoginCount, userSevenDrawLoginCount;
    std::optional<int> userSevenDrawLoginRecord;  ///< a bit for each one that was taken
    std::optional<record::InText<std::vector<GetSevenActivityRewardReturn>>> sevenLoginConfigs;

    // The ranked mode
    std::optional<record::InText<std::int64_t>> qualifyingOpenTime, qualifyingScoreRank;
    std::optional<std::string> qualifyingGameScoreDan;
    std::optional<record::InText<std::vector<QualifyingRewardCfg>>> qualifyingGameSeasonReward;
    std::optional<int> qualifyingGameMatchTimeOut;  ///< milliseconds
    std::optional<int> qualifyingScore, canReceiveSeasonReward, qualifyingKilledNum, qualifyingUserCount;

    // Offers and activities
    int limitHeroStatus = -1;  ///< without it the hero sale is over
    std::optional<std::string> propAllStr;
    std::optional<std::vector<std::optional<AllActivityData>>> activityList;
    std::optional<WeekendActivityAllData> acitivityOfWeekend;  ///< counts only without a list
    std::optional<int> boxIsActive;
    std::vector<std::optional<BoxEggActivityContent>> boxContent;
    std::optional<DoubleRechargeData> rechargeDouble;
    std::optional<DragonActivity> dragonActivity;  ///< without it there is no hunt
    WIRE(gamedata, arenaData, firstCharge, isNewUser, adDiamondNum, settlementCoinMultiple, boxTimeOver, videoTimeOver,
         levelLimit, perpetual, common, commonRemain, advance, advanceRemain, battleReviveType, reviveBaseCoin,
         revivePow, reviveBaseDiamond, userSevenLoginCount, userSevenDrawLoginCount, userSevenDrawLoginRecord,
         sevenLoginConfigs, qualifyingOpenTime, qualifyingScoreRank, qualifyingGameScoreDan, qualifyingGameSeasonReward,
         qualifyingGameMatchTimeOut, qualifyingScore, canReceiveSeasonReward, qualifyingKilledNum, qualifyingUserCount,
         limitHeroStatus, propAllStr, activityList, acitivityOfWeekend, boxIsActive, boxContent, rechargeDouble,
         dragonActivity)
};
