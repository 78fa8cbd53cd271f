#pragma once
#include "game/data/UserArenaData.h"
#include "game/data/heroes/HeroSkinManager.h"

/// The request and the reply of the profile sync (40).

struct ServerUserArenaData {
    int highFirstUnlock = 0;
    std::vector<ServerUserArenaItemData> list;
    WIRE(highFirstUnlock, list)
};

struct SendUserDataContent {
    int userId = -1;
    std::string deviceId, oldHardid;
    int idType = 0;
    int timeZone = 0;  ///< hours ahead of UTC, plus 12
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
    std::string arenaList, skinList;  ///< numbers separated by commas
    WIRE(coin, diamond, arenaList, skinList)

    std::vector<int> getUnlockSkinList() const;

    // Kept for others: the game itself calls none of these
    std::vector<int> getUnlockArenaList() const;
};

/// The profile as the server holds it.
struct RecvUserDataContent {
    using Arenas = std::vector<std::optional<record::InParts<ServerUserArenaItemData>>>;

    std::optional<record::InParts<RecvGameDataContent>> gamedata;
    Arenas arenaData;
    std::optional<int> firstCharge = 1;  ///< not 0: the first-purchase offer was used
    std::optional<int> adDiamondNum = 0, settlementCoinMultiple = 3;
    WIRE(gamedata, arenaData, firstCharge, adDiamondNum, settlementCoinMultiple)
};
