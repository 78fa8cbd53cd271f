#pragma once
#include "game/core/text/Record.h"
#include "game/net/QualifyingConfig.h"

/// Where a ranked score stands.
struct QualifyingRankData {
    Segment segment = Segment::NONE;
    int section = 0;  ///< within the tier, from 1
    int scroe = 0;
    int index = 0;  ///< the same counted from the top, as players see it
};

/// What a player gets at the end of a season, from some score on.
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

/// Something of it, read.
struct QualifyingRewardInfo {
    enum RewardType { NONE, COIN, DIAMOND, SKIN } type = NONE;
    int number = 0;  ///< of coins or diamonds
    std::vector<int> skinIds;
};

/// How far the player is on the way through a ranked match.
enum class QualifyingClientStatus {
    NONE,
    MATCHING,   ///< mates and rivals are looked for, or the last seconds run
    LOADING,    ///< the room is entered
    GAMING,     ///< the match runs, and the arena stands
    SETTLEMENT  ///< it is over, and the server counts
};

/// The player's state in the ranked mode.
class QualifyingDataManager : public Singleton<QualifyingDataManager> {
public:
    void onCreate() override;
    void onPause() override;
    void onResume() override;

    std::string TeamId;  ///< the player's ranked team
    QualifyingClientStatus CurClientStatus = QualifyingClientStatus::NONE;
    int CountDownTime = 0;  ///< the second that is shown before a match; it does not begin above 0
    /// The arena goes, and with it the match.
    void leaveMatch() {
        if (CurClientStatus != QualifyingClientStatus::MATCHING) CurClientStatus = QualifyingClientStatus::NONE;
    }

    /// What the server was asked last about the team; a game that begins anew asks the same once.
    void SaveData(std::string_view json) const;
    std::string GetSaveData() const;

    std::int64_t OpenTime = 0;    ///< seconds until the mode opens; runs by itself
    bool IsSeasonReward = false;  ///< a season's reward waits
    bool IsReceiveNet = false;    ///< the settlement of the season was opened for it
    int WinKilledNumber = 0;      ///< kills that win a match

    int QualifyingScore() const { return qualifyingScore_; }
    void setQualifyingScore(int score) { qualifyingScore_ = std::max(score, 1); }
    std::int64_t GlobalRank = 0;  ///< the player's place among all
    std::vector<QualifyingRewardCfg> mQualifyingRewardCfgList;

    /// The lowest score of each section, a list for each tier from the lowest on. Each list ends with the score at
    /// which the next tier begins.
    std::vector<std::vector<int>> StaticRankData;
    /// Takes them over as the server sends them, without those ends. An empty or unreadable text changes nothing.
    void ParseQualifyingRankData(std::string_view jsonStr);
    QualifyingRankData GetSegment(int score) const;
    /// How far a score is through its section, from 0 to 1.
    float GetScoreRate(const QualifyingRankData& rank) const;
    /// How many sections its tier has.
    int sectionsOf(Segment segment) const;

    std::vector<QualifyingRewardInfo> StaticRewardInfo;
    /// Adds every reward of a list like that of `mQualifyingRewardCfgList`, in which "|" stands between heroes.
    void ParseQualifyingRewardData(std::string_view jsonStr);

private:
    void passSecond();
    const std::vector<int>* boundsOf(Segment segment) const;

    int qualifyingScore_ = 0;
    std::int64_t pausedAt_ = 0;  // by the phone's clock, in seconds
};
