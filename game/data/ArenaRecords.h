#pragma once
#include "game/data/UserArenaData.h"

/// The player's results in each arena and over all of them.
class ArenaRecords {
public:
    EArenaType getArenaType() const { return m_emArenaType_; }  ///< chosen in the lobby
    void setArenaType(EArenaType type);

    /// When a match ends, its results are written here and then saved.
    UserArenaData& arenaData() { return m_arenaData_; }
    void SaveArenaData();
    UserArenaData GetArenaData();  ///< as it was saved; for a new player, saves an empty record first
    /// Merges a server's record into the arena with that index. The server's word counts for online results; offline
    /// scores never decrease.
    UserArenaOne& createArenaData(int index, const ServerUserArenaItemData& item);

    bool getArenaUnlock(EArenaType type) const { return m_arenaData_.arenaList.at(type).unlock; }
    void setArenaUnlock(EArenaType type);
    // The hint that the high arena is unlocked is shown once.
    bool getArenaHeighFirstUnlock() const { return m_arenaData_.heighFirstUnlock == 1; }
    void setArenaHeighFirstUnlock();

    // Scores. Best scores only ever increase.
    int getBestScore() const { return m_nBestScore_; }
    void setBestScore(int score);
    int getAIBestScore() const { return m_nOffLineBestScore_; }
    void setAIBestScore(int score);
    int getBattleBestScore() const { return m_nOnLineBestScore_; }
    void setBattleBestScore(int score);
    int getFinalScore() const { return m_nFinalScore_; }  ///< of the last match
    void setFinalScore(int score);

    // Kept for others: the game itself calls none of these
    void clearArenaData();
    bool getShowHeighGuide() const { return getArenaUnlock(eHeigh) && getArenaHeighFirstUnlock(); }

protected:
    void loadRecords();

private:
    EArenaType m_emArenaType_ = eLow;
    UserArenaData m_arenaData_;
    int m_nOffLineBestScore_ = 0, m_nOnLineBestScore_ = 0, m_nBestScore_ = 0, m_nFinalScore_ = 0;
};
