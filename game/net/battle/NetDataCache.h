#pragma once
#include "game/core/Singleton.h"
#include "game/net/ScoreData.h"
#include "game/net/battle/HerosList.h"

/// Holds what the network worker has received from the battle socket until the match reads it in its next frame.
class NetDataCache : public Singleton<NetDataCache> {
public:
    /// The state of a timed match, as sent by the server.
    enum TimeFlag { untold = -1, isOver = 1, runs = 2 };
    using Ranks = std::vector<ScoreData>;

    void InsertNetData(std::shared_ptr<const HerosList> data);
    /// Returns and removes all frames that have arrived, oldest first.
    std::vector<std::shared_ptr<const HerosList>> GetNetData();
    void clearNetData() { GetNetData(); }

    /// Replaces the whole list at once, so that nobody sees an incomplete ranking.
    void updateRankData(Ranks rows);
    void update5V5RankData(Ranks rows);
    /// Everybody in the room. The reference stays valid until the next call.
    const Ranks& getRankList();
    /// The player's own row; if the server sent none, a default with the last rank.
    ScoreData getOwnRank() const;
    /// The heroes on the player's side, and their opponents.
    Ranks getRank5V5BlueList() const { return ranksOf(true); }
    Ranks getRank5V5RedList() const { return ranksOf(false); }
    void clearRankData();

    /// A `TimeFlag` or any other value that the server sends.
    int getTimeTriaEnd() const { return timeTrialEnd_; }
    void setTimeTriaEnd(int end) { timeTrialEnd_ = end; }

private:
    using Shared = std::shared_ptr<const Ranks>;
    Ranks ranksOf(bool isOwnSide) const;

    mutable std::mutex lock_;
    std::vector<std::shared_ptr<const HerosList>> dataCache_;
    Shared rankListData_ = std::make_shared<Ranks>(), rank5V5ListData_ = rankListData_;
    Shared shown_ = rankListData_;  // used only by the main thread
    std::atomic<int> timeTrialEnd_ = untold;
};
