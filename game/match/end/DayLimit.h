#pragma once
#include "engine/object/Later.h"
#include "game/core/Singleton.h"
#include "game/core/text/Record.h"

template <class Data>
struct Answer;

/// What today's matches have brought and may still bring, according to the server (61).
struct GameLimitData {
    int coinLimit = 0, coinDayNum = 0;
    bool upperLimit = false;
    WIRE(coinLimit, coinDayNum, upperLimit)
};

/// How many coins the matches of a day may bring. The server counts them, and says so when it is asked and when it
/// settles a match. Until then nothing limits a new day.
class DayLimit : public Singleton<DayLimit> {
public:
    int TodayTotalReward = 0;  ///< coins that today's matches have brought
    int RewardMax = 0;         ///< the most that they can bring in a day; 0 until the server has said it
    bool OverLimit = false;    ///< that limit is reached, by these numbers or in the server's own words

    void onStart();
    /// Asks the server, and takes its answer.
    static Later<Answer<GameLimitData>> fetch();
    /// An answer holds only for the `day` on which its question was sent.
    void take(const GameLimitData& told, int day);
    int day() const { return day_; }  ///< counted since the start

    /// Whether it is reached by these numbers alone.
    bool isOverLimit() const { return RewardMax > 0 && TodayTotalReward >= RewardMax; }
    /// As many of these coins as the day still allows. Its first match has no limit.
    int allowed(int coins) const;

private:
    void begin();

    int day_ = 0;
};
