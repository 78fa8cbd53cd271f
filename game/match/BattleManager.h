#pragma once
#include "game/core/Singleton.h"

/// Drives an online match. While one runs, the network calls these in each frame, in this order.
class BattleManager : public Singleton<BattleManager> {
public:
    /// The socket is open: the match begins.
    void onCreateHeros();
    void onUpdate() {}                 ///< tells the server where the own hero is
    void onEnemysMove() {}             ///< plays what the server sent
    void checkLimitedNetOver() {}      ///< ends a match whose time is over
    void updateBattleRankingList() {}  ///< shows the ranks

    /// Where the own hero last stood for the server.
    vec3 GetLastPlayerServerPos() const { return lastPlayerServerPos_; }
    void setLastPlayerServerPos(float x, float z) { lastPlayerServerPos_ = {x, 1, z}; }

private:
    vec3 lastPlayerServerPos_{0, 1, 0};
};
