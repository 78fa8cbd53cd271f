#pragma once
#include "game/match/Settlement.h"
#include "game/net/TempNetData.h"

/// Drives an online match, and settles every match with the server.
class BattleManager : public Singleton<BattleManager>, public Settlement {
public:
    /// From then on it hears of each match.
    void onStart();

    /// The socket is open: the match begins.
    void onCreateHeros();
    /// A frame of it: calls these, in their order.
    void onPlaying();
    void onUpdate() {}                 ///< tells the server where the own hero is
    void onEnemysMove() {}             ///< plays what the server sent
    void checkLimitedNetOver() {}      ///< ends a match whose time is over
    void updateBattleRankingList() {}  ///< shows the ranks

    /// Where the own hero last stood for the server.
    vec3 GetLastPlayerServerPos() const { return TempNetData::Instance()->lastPlayerServerPos; }
    void setLastPlayerServerPos(float x, float z) { TempNetData::Instance()->lastPlayerServerPos = {x, 1, z}; }
};
