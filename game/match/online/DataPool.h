#pragma once
#include "game/core/Singleton.h"

/// Counts the players of an open room, second by second.
struct BattleData {
    int runTime = 0;  ///< seconds
    int peopleNum = 0;
    bool theLastOne = false;  ///< everybody else has left long ago
};

class DataPool : public Shared<DataPool> {
public:
    BattleData battleData;
};
