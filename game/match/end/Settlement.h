#pragma once
#include "engine/object/Later.h"
#include "engine/object/Routine.h"
#include "game/core/ModeManager.h"
#include "game/core/Record.h"
#include "game/core/Singleton.h"
#include "game/match/end/MatchPoints.h"

template <class Data>
struct Answer;

/// What the server says of today's matches (61).
struct GameLimitData {
    int coinLimit = 0, coinDayNum = 0;
    bool upperLimit = false;
    WIRE(coinLimit, coinDayNum, upperLimit)
};

/// Settles a match with the server when it is over: what it pays, and how much the day's matches may still pay. Offline
/// matches pay too, while there is a network. Coins count as soon as the server says so, however late that is; the way
/// to the result waits only a moment for them. The coins in a gift box are owed from the end of the match until the
/// server has answered: an app that ends before that tells it at its next start, unless the coins of the day say that
/// it knows already.
class Settlement : public Singleton<Settlement>, public MatchPoints {
public:
    static constexpr float longestWait = 5;  ///< seconds that a player waits for the server before the result

    bool GetReward = false;      ///< the last match's coins were granted
    int RewardCoin = 0;          ///< so many
    int TodayTotalReward = 0;    ///< coins of today's matches
    int RewardMax = 0;           ///< the most that a day's matches bring
    bool OverLimit = false;      ///< they have brought it
    int RoomId = 0;              ///< of an online match
    bool watchTheVideo = false;  ///< which multiplies the coins of this match
    int nianShouScore = 0;       ///< progress of the hunt for the New-Year beast

    /// The way from the end of a match to its result: the gift box, if there is one, and the upload. It always ends.
    Routine BattleEnd();
    /// At the start: what is owed from before is settled as soon as the server knows the player.
    void onStart();
    /// The match is over, or its coins were multiplied: what a gift box will bring is owed.
    void owe();
    /// How much the matches of today have brought and may still bring.
    static Later<Answer<GameLimitData>> askForDay();
    /// The next match begins, or the player goes home.
    void resetReward();

    /// What the match is worth in coins.
    int GetAnyTypeCoinReward() const;
    static int getPublicLevelReward(int level, EModeType type);
    static int getLimitReward();  ///< of a timed room
    /// As much of it as the day still allows.
    int capped(int coins) const;

private:
    Routine RealBattleEnd(int finalReward);
    Routine uploadBattleResult(int finalCoinReward);

    bool hasBox() const;
    static int worthAtHome();
    void send(int& coins) const;
    Routine payLate();

    bool m_bUploadBattleResult_ = false;  // once a match
    int owed_ = 0;                        // coins of this match
    int late_ = 0;                        // of those before this start
    int unsure_ = 0;                      // coins of the last run that the server may know of
};
