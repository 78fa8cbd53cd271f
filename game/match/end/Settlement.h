#pragma once
#include <string>
#include <vector>

#include "engine/object/Routine.h"
#include "game/core/Singleton.h"
#include "game/core/text/Record.h"
#include "game/data/UserDataManager.h"
#include "game/match/end/Earnings.h"
#include "game/match/end/Outcome.h"

struct BattleResultData;
struct BattleRoyaleGiftData;

/// A match that is over and not settled yet.
struct PlayedMatch {
    int roomId = 0, pairType = 0;  ///< the room, and the mode
    int coinNum = 0;               ///< the coins that the next answer should bring: at home, as far as the day allows
    int score = 0;                 ///< points for a festival
    int addProcess = 0;            ///< beaten beasts
    std::optional<int> place;      ///< in a battle royale, until the server has rewarded it
    bool isAsked = false;          ///< it was sent, so the server may know of it
    WIRE(roomId, pairType, coinNum, score, addProcess, place, isAsked)
};

/// Settles a match with the server when it is over, so that its coins are paid. Offline matches pay too, while there is
/// a network. Coins count whenever the server's answer comes, but the result panel waits only a moment for it.
/// `Outcome::paid` tells what came.
///
/// Each match is saved until the server has confirmed it, so no coin is lost or paid twice, even if the answer is lost
/// or the app is closed. After a lost answer, the next profile sync shows what happened: if it finds coins that nothing
/// else explains, the match was paid. If not, the match is reported again. The same holds for matches that come back
/// with an older copy of the store, since the device no longer knows that they were settled.
class Settlement : public Singleton<Settlement> {
public:
    static constexpr float longestWait = 5;  ///< seconds that a player waits for the server before the result

    int RoomId = 0;                   ///< of an online match
    bool watchTheVideo = false;       ///< a watched video multiplies the coins of this match
    std::string ServerRewardSession;  ///< with which the server has rewarded the last battle royale

    /// Whether the last match brings a gift box.
    static bool hasBox();
    /// Leads from the end of a match towards its result: opens the gift box, if there is one, and waits for the
    /// server's answer. It always ends.
    Routine BattleEnd();
    /// Called at the start: matches that are still owed are settled as soon as the server knows the player.
    void onStart();
    /// The match is over, or its coins were multiplied: saves it with what it is worth.
    void owe();
    /// For developers: reports a match that was never played.
    void testUploadBattleResult();
    /// Whether the server's next answer should be about the match in this room.
    bool isAwaited(int room) const;
    /// Whether the server has yet to settle the match in this room.
    bool isOwed(int room) const;
    /// Called when the next match begins or the player goes home.
    void resetReward();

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
    static int RewardCoin() { return Outcome::last().paid.value_or(Paid()).coins; }
    static int nianShouScore() { return Outcome::last().paid.value_or(Paid()).beasts; }
    /// What the server gave for a place in a battle royale: coins or, from other servers, diamonds.
    static void SetServerReward(RewardType type, int num);
    static RewardType ServerRewardType();
    static int ServerRewardNum();
    static int get5v5Reward() { return getLimitReward(); }
    static int GetRankBattleReward() { return getLimitReward(); }
    static int getBattleRoyaleReward() { return getLimitReward(); }

private:
    class Answered;
    enum class Last { none, atBox, told };  // the last match; while it is `atBox` its coins may still be multiplied

    static int earned(bool isMultiplied);
    static bool isPaid();

    void write() const;
    Routine tell();
    bool isDue() const { return owed_.size() > (last_ == Last::atBox ? 1 : 0); }
    bool isLastDue() const { return last_ == Last::told && owed_.size() == 1; }
    void takeFound(int coins);
    void afterSync();
    void goOn();
    void confirm();
    static void takeResult(const BattleResultData& reply);
    static void takeReward(const BattleRoyaleGiftData& reply);

    std::vector<PlayedMatch> owed_;  // oldest first
    Last last_ = Last::none;
    int askedOn_ = 0;                    // the day on which the last match was reported, as `DayLimit` counts
    std::weak_ptr<const void> telling_;  // exists while `tell` runs
    bool isWaitedFor_ = false;           // the player waits for the next report
};
