#pragma once
#include "game/core/Singleton.h"
#include "game/net/ScoreData.h"
#include "game/net/battle/HerosList.h"

/// Where the network worker leaves what the battle socket brought, for the match to take in its next frame.
class NetDataCache : public Singleton<NetDataCache> {
public:
    /// What the server says of a timed match.
    enum TimeFlag { untold = -1, isOver = 1, runs = 2 };
    using Ranks = std::vector<ScoreData>;

    void InsertNetData(std::shared_ptr<const HerosList> data);
    /// All frames that came, oldest first.
    std::vector<std::shared_ptr<const HerosList>> GetNetData();
    void clearNetData() { GetNetData(); }

    /// The whole list takes the place of the last one: a part of it would look like being alone.
    void updateRankData(Ranks rows);
    void update5V5RankData(Ranks rows);
    /// Everybody in the room. Stays as it is until the next call.
    const Ranks& getRankList();
    /// Where the player stands among them; the last of all when the server does not say.
    ScoreData getOwnRank() const;
    /// The heroes of the own side, and those against it.
    Ranks getRank5V5BlueList() const { return ranksOf(true); }
    Ranks getRank5V5RedList() const { return ranksOf(false); }
    void clearRankData();

    /// A `TimeFlag`, or whatever else the server sends.
    int getTimeTriaEnd() const { return timeTrialEnd_; }
    void setTimeTriaEnd(int end) { timeTrialEnd_ = end; }

private:
    using Shared = std::shared_ptr<const Ranks>;
    Ranks ranksOf(bool isOwnSide) const;

    mutable std::mutex lock_;
    std::vector<std::shared_ptr<const HerosList>> dataCache_;
    Shared rankListData_ = std::make_shared<Ranks>(), rank5V5ListData_ = rankListData_;
    Shared shown_ = rankListData_;  // the main thread's
    std::atomic<int> timeTrialEnd_ = untold;
};
