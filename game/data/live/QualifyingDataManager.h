#pragma once
#include "game/core/text/Record.h"
#include "game/net/QualifyingConfig.h"

/// The tier and section that a ranked score belongs to.
struct QualifyingRankData {
    Segment segment = Segment::NONE;
    int section = 0;  ///< within the tier, from 1
    int scroe = 0;
    int index = 0;  ///< the section as players see it, counted from the top
};

/// The rewards at the end of a season from a certain score on.
struct QualifyingRewardCfg {
    struct RewardData {
        std::string type;  ///< "1": coins, "2": diamonds, "3": a hero
        std::string coinNum, diamondNum, skinIds;
        WIRE(type, coinNum, diamondNum, skinIds)
    };

    int minScore = 0;
    std::vector<RewardData> rewards;
    WIRE(minScore, rewards)
};

/// One of these rewards, parsed.
struct QualifyingRewardInfo {
    enum RewardType { NONE, COIN, DIAMOND, SKIN } type = NONE;
    int number = 0;  ///< of coins or diamonds
    std::vector<int> skinIds;
};

/// How far the player has got on the way through a ranked match.
enum class QualifyingClientStatus {
    NONE,
    MATCHING,   ///< looking for team mates and opponents, or counting down
    LOADING,    ///< entering the room
    GAMING,     ///< the match is running
    SETTLEMENT  ///< the match is over and the server is calculating the result
};

/// The player's state in the ranked mode.
class QualifyingDataManager : public Singleton<QualifyingDataManager> {
public:
    void onCreate() override;
    void onPause() override;
    void onResume() override;

    std::string TeamId;  ///< the player's ranked team
    QualifyingClientStatus CurClientStatus = QualifyingClientStatus::NONE;
    int CountDownTime = 0;  ///< the countdown before a match, which begins when this is 0
    /// Called when the arena closes, which ends the match.
    void leaveMatch() {
        if (CurClientStatus != QualifyingClientStatus::MATCHING) CurClientStatus = QualifyingClientStatus::NONE;
    }

    /// The last question about the team that was sent to the server; after a restart the game sends it once more.
    void SaveData(std::string_view json) const;
    std::string GetSaveData() const;

    std::int64_t OpenTime = 0;    ///< seconds until the mode opens; counts down by itself
    bool IsSeasonReward = false;  ///< a season's reward is waiting to be claimed
    bool IsReceiveNet = false;    ///< the end-of-season panel was opened for that reward
    int WinKilledNumber = 0;      ///< kills needed to win a match

    int QualifyingScore() const { return qualifyingScore_; }
    void setQualifyingScore(int score) { qualifyingScore_ = std::max(score, 1); }
    std::int64_t GlobalRank = 0;  ///< the player's rank among all players
    std::vector<QualifyingRewardCfg> mQualifyingRewardCfgList;

    /// The lowest score of each section, one list per tier, lowest tier first. Each list ends with the score at which
    /// the next tier begins.
    std::vector<std::vector<int>> StaticRankData;
    /// Reads these lists as the server sends them, without the final score. An empty or unreadable text changes
    /// nothing.
    void ParseQualifyingRankData(std::string_view jsonStr);
    QualifyingRankData GetSegment(int score) const;
    /// How far a score has advanced through its section, from 0 to 1.
    float GetScoreRate(const QualifyingRankData& rank) const;
    /// The number of sections in a tier.
    int sectionsOf(Segment segment) const;

    std::vector<QualifyingRewardInfo> StaticRewardInfo;

    // Kept for others: the game itself calls none of these
    /// Adds every reward from a list like `mQualifyingRewardCfgList`, in which heroes are separated by "|".
    void ParseQualifyingRewardData(std::string_view jsonStr);

private:
    void passSecond();
    const std::vector<int>* boundsOf(Segment segment) const;

    int qualifyingScore_ = 0;
    std::int64_t pausedAt_ = 0;  // by the phone's clock, in seconds
};
