#pragma once
#include <string>

#include "engine/object/Routine.h"
#include "game/core/Singleton.h"
#include "game/data/UserDataManager.h"
#include "game/match/end/Earnings.h"
#include "game/match/end/Outcome.h"

/// What a match pays, and the way there: the player takes the coins in a gift box, and waits a moment for the server's
/// answer.
class Settlement : public Singleton<Settlement> {
public:
    static constexpr float longestWait = 5;  ///< seconds that a player waits for the server before the result

    int RoomId = 0;              ///< of an online match
    bool watchTheVideo = false;  ///< a watched video multiplies the coins of this match

    /// Opens the gift box, if there is one, and waits for the server's answer. It always ends.
    Routine settle();
    /// Saves the match with what it is worth now. Called again when that changes.
    void owe();
    /// The bonus for a good score, on top of the match's coins. It is owed as soon as the score is saved, and paid
    /// once: with the result or, if the game was closed before that, at its next start. A record that the same hero had
    /// set before is paid already.
    static int oweBonus(int paidRecord);
    static void payBonus();
    /// For developers: reports a match that was never played.
    void testUploadBattleResult();
    /// Pays what the last match still owes. Called when the next one begins or the player goes home.
    void payRest();

    /// The coins that the match pays: what it has earned, multiplied by cards, skills and a watched video, as far as
    /// the day still allows it. The gift box promises them, and the server is told of them.
    int worth() const { return worth(watchTheVideo); }
    static int worth(bool isMultiplied);  ///< with or without a video
    static int GetAnyTypeCoinReward();    ///< not yet multiplied by a video, nor limited by the day
    /// Where no server is configured, nobody else pays for a match at home.
    static bool paysItself();

    // Kept for others: the game itself calls none of these
    static bool GetReward() { return Outcome::last().paid.has_value(); }
    static int getLimitReward() { return Earnings::coins(Outcome::last()); }
    static int RewardCoin() { return paid().coins; }
    static int nianShouScore() { return paid().beasts; }
    /// With which the server has rewarded a place in a battle royale.
    static std::string ServerRewardSession() { return paid().session; }
    /// What it gave for that: coins or, from other servers, diamonds.
    static void SetServerReward(RewardType type, int num);
    static RewardType ServerRewardType() { return paid().diamonds > 0 ? Diamond : Coin; }
    static int ServerRewardNum() { return paid().diamonds > 0 ? paid().diamonds : paid().coins; }
    static int get5v5Reward() { return getLimitReward(); }
    static int GetRankBattleReward() { return getLimitReward(); }
    static int getBattleRoyaleReward() { return getLimitReward(); }

private:
    static int earned(bool isMultiplied);
    static bool pays();
    static Paid paid() { return Outcome::last().paid.value_or(Paid()); }
};
