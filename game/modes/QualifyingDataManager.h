#pragma once
#include "game/net/QualifyingConfig.h"

/// Where a ranked score stands.
struct QualifyingRankData {
    Segment segment = Segment::NONE;
    int section = 0;  ///< within the tier, from 1
    int scroe = 0;
    int index = 0;  ///< the same counted from the top, as players see it
};

/// The player's state in the ranked mode.
class QualifyingDataManager : public Singleton<QualifyingDataManager> {
public:
    std::int64_t OpenTime = 0;    ///< seconds until the mode opens
    bool IsSeasonReward = false;  ///< a season's reward waits
    bool IsReceiveNet = false;    ///< the settlement of the season was opened for it
    int WinKilledNumber = 0;      ///< kills that win a match

    /// The lowest score of each section, a list for each tier from the lowest on. Each list ends with the score at
    /// which the next tier begins.
    std::vector<std::vector<int>> StaticRankData;
    /// Takes them over as the server sends them, without those ends. An empty or unreadable text changes nothing.
    void ParseQualifyingRankData(std::string_view jsonStr);
    QualifyingRankData GetSegment(int score) const;
};
