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

/// The player's state in the ranked mode.
class QualifyingDataManager : public Singleton<QualifyingDataManager> {
public:
    std::int64_t OpenTime = 0;    ///< seconds until the mode opens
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

private:
    int qualifyingScore_ = 0;
};
