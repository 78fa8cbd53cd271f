#pragma once
#include "game/data/UserArenaData.h"

/// What the player reached in each arena, and over all of them.
class ArenaRecords {
public:
    EArenaType getArenaType() const { return m_emArenaType_; }  ///< the lobby's choice
    void setArenaType(EArenaType type);

    /// Match ends write into it and then save it.
    UserArenaData& arenaData() { return m_arenaData_; }
    void SaveArenaData();
    UserArenaData GetArenaData();  ///< as it is saved; a new player's is saved first
    void clearArenaData();
    /// Takes a server's record into the arena at that place. The server knows best what happened online; offline scores
    /// never go down.
    UserArenaOne& createArenaData(int index, const ServerUserArenaItemData& item);

    bool getArenaUnlock(EArenaType type) const { return m_arenaData_.arenaList.at(type).unlock; }
    void setArenaUnlock(EArenaType type);
    // The hint that the high arena is open shows once.
    bool getArenaHeighFirstUnlock() const { return m_arenaData_.heighFirstUnlock == 1; }
    void setArenaHeighFirstUnlock();
    bool getShowHeighGuide() const { return getArenaUnlock(eHeigh) && getArenaHeighFirstUnlock(); }

    // Scores. A best one only ever rises.
    int getBestScore() const { return m_nBestScore_; }
    void setBestScore(int score);
    int getAIBestScore() const { return m_nOffLineBestScore_; }
    void setAIBestScore(int score);
    int getBattleBestScore() const;
    void setBattleBestScore(int score);
    int getFinalScore() const { return m_nFinalScore_; }  ///< of the last match
    void setFinalScore(int score);

protected:
    void loadRecords();

private:
    EArenaType m_emArenaType_ = eLow;
    UserArenaData m_arenaData_;
    int m_nOffLineBestScore_ = 0, m_nOnLineBestScore_ = 0, m_nBestScore_ = 0, m_nFinalScore_ = 0;
};
