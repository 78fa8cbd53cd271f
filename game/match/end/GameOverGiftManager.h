#pragma once
#include "engine/object/Routine.h"
#include "game/core/Singleton.h"
#include "game/core/text/Record.h"

/// A gift box that the server has filled.
struct GiftBoxData {
    int coin = 0, coinLimit = 0, coinRewardNum = 0, diamond = 0, diamondLimit = 0, diamondRewardNum = 0, coinTotal = 0,
        diamondTotal = 0, id = 0;
    std::int64_t created = 0, modified = 0;
    int reward = 0, userId = 0, watchNum = 0, boxTime = 0;
    WIRE(coin, coinLimit, coinRewardNum, diamond, diamondLimit, diamondRewardNum, coinTotal, diamondTotal, id, created,
         modified, reward, userId, watchNum, boxTime)
};

/// Decides whether a gift box is due after a match, and asks how many coins the day's matches may still bring.
class GameOverGiftManager : public Singleton<GameOverGiftManager> {
public:
    // What brought the last one, as its panel says; other boxes just come with their match.
    bool isRandomProbability = false;  ///< luck
    bool isDaysBest = false;           ///< no score of today was better

    /// For the match that just ended. The first match of a day brings one, then each that beats the day's best, and
    /// others by luck.
    bool ifShowGiftBox();
    /// Asks how much the day's matches may still bring, which `Settlement` knows afterwards.
    Routine requestIfOverLimit();

    // The same box from the server's hand. So far the game fills it by itself.
    using EventHandler = std::function<void(bool isSuccess, const GiftBoxData& gift)>;
    void loadGiftBox(bool isVideo, EventHandler handler) { run(load(isVideo, std::move(handler))); }
    GiftBoxData mGiftBoxData;  ///< that came last

    // How the player did in a match between teams
    static bool is5V5Mvp();
    static bool isMyTeamWin();
    static int get5V5KilledRank();  ///< 0: not among them

private:
    Routine load(bool isVideo, EventHandler handler);
};
