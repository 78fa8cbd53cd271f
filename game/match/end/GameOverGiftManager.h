#pragma once
#include "engine/object/Routine.h"
#include "game/core/Player.h"
#include "game/core/Singleton.h"
#include "game/core/text/Record.h"
#include "game/match/end/Outcome.h"

/// A gift box that the server has filled.
struct GiftBoxData {
    int coin = 0, coinLimit = 0, coinRewardNum = 0, diamond = 0, diamondLimit = 0, diamondRewardNum = 0, coinTotal = 0,
        diamondTotal = 0, id = 0;
    std::int64_t created = 0, modified = 0;
    int reward = 0, userId = 0, watchNum = 0, boxTime = 0;
    WIRE(coin, coinLimit, coinRewardNum, diamond, diamondLimit, diamondRewardNum, coinTotal, diamondTotal, id, created,
         modified, reward, userId, watchNum, boxTime)
    bool onRead() const { return Player::shared().isMeant(userId); }
};

/// What the gift box after a match praises, and the question how many coins the day's matches may still bring. Whether
/// there is a box at all, `Settlement::settle` decides.
class GameOverGiftManager : public Singleton<GameOverGiftManager> {
public:
    // What the last box praises. With neither, it simply comes with the match.
    bool isRandomProbability = false;  ///< luck
    bool isDaysBest = false;           ///< the best score of the day

    /// Notes the day's best score, and chooses the praise for the match that just ended: the first of a day gets it,
    /// each that beats the day's best, and others by luck. False when a match for points gets none; its box then comes
    /// without the question below.
    bool ifShowGiftBox();
    /// Asks how much the day's matches may still pay. `DayLimit` keeps the answer.
    Routine requestIfOverLimit();

    // For a box that the server fills. So far the game fills it by itself.
    using EventHandler = std::function<void(bool isSuccess, const GiftBoxData& gift)>;
    GiftBoxData mGiftBoxData;  ///< the latest one

    // Kept for others: the game itself calls none of these
    static bool is5V5Mvp() { return Outcome::last().isBestOfTeam(); }
    static bool isMyTeamWin() { return Outcome::last().hasWon(); }
    static int get5V5KilledRank() { return Outcome::last().placeInTeam(); }
    void loadGiftBox(bool isVideo, EventHandler handler) { run(load(isVideo, std::move(handler))); }

private:
    Routine load(bool isVideo, EventHandler handler);
};
