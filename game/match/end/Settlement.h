#pragma once
#include "engine/object/Later.h"
#include "engine/object/Routine.h"
#include "engine/object/Signal.h"
#include "game/core/Singleton.h"
#include "game/core/mode/ModeManager.h"
#include "game/core/text/Record.h"
#include "game/match/end/MatchPoints.h"

template <class Data>
struct Answer;

/// What the server says of today's matches (61).
struct GameLimitData {
    int coinLimit = 0, coinDayNum = 0;
    bool upperLimit = false;
    WIRE(coinLimit, coinDayNum, upperLimit)
};

struct BattleResultData;

/// A match that is over, and what it is worth.
struct PlayedMatch {
    int roomId = 0, pairType = 0;  ///< the room, and the mode
    int coinNum = 0;
    int score = 0;         ///< points for a festival
    int addProcess = 0;    ///< beaten beasts
    bool isAsked = false;  ///< the server may know of it
    WIRE(roomId, pairType, coinNum, score, addProcess, isAsked)
};

/// Settles a match with the server when it is over: what it pays, and how much the day's matches may still pay. Offline
/// matches pay too, while there is a network. Coins count as soon as the server says so, however late that is; the way
/// to the result waits only a moment for them.
///
/// From its end on each match is written down until the server has answered for it, so no coin is lost or paid twice,
/// whatever becomes of the answer and of the app. When an answer was lost, the next profile sync tells what it was: if
/// that finds coins that nobody has told of, the match was paid. Else it is told again.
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

    /// The way from the end of a match to its result: the gift box, if there is one, and the server's answer. It always
    /// ends.
    Routine BattleEnd();
    /// At the start: what is owed from before is settled as soon as the server knows the player.
    void onStart();
    /// The match is over, or its coins were multiplied: writes it down with what it is worth.
    void owe();
    /// For developers: tells the server of a match that was never played.
    void testUploadBattleResult();
    /// How much the matches of today have brought and may still bring.
    static Later<Answer<GameLimitData>> askForDay();
    Signal<> came;  ///< the server has answered for the last match, perhaps after its result was shown
    /// The next match begins, or the player goes home.
    void resetReward();

    /// The coins that the match brings, a watched video included.
    int worth() const;
    /// What an online match is worth by its mode.
    int GetAnyTypeCoinReward() const;
    static int getPublicLevelReward(int level, EModeType type);
    static int getLimitReward();  ///< of a timed room
    static int get5v5Reward();
    static int GetRankBattleReward() { return get5v5Reward(); }
    static int getBattleRoyaleReward();  ///< by the place in it
    /// As much of it as the day still allows.
    int capped(int coins) const;

private:
    class Answered;
    enum class Last { none, atBox, told };  // what has become of the last match: its box may still multiply it

    bool isOverLimit() const { return TodayTotalReward != 0 && TodayTotalReward >= RewardMax; }
    bool hasBox() const;
    bool isPaid() const;
    static int worthAtHome();

    void write() const;
    Routine tell();
    bool isDue() const { return owed_.size() > (last_ == Last::atBox ? 1 : 0); }
    bool isLastDue() const { return last_ == Last::told && owed_.size() == 1; }
    void afterSync();
    static void takeResult(const BattleResultData& reply);

    std::vector<PlayedMatch> owed_;  // oldest first
    Last last_ = Last::none;
    std::weak_ptr<const void> telling_;  // held by the routine that tells them
};
