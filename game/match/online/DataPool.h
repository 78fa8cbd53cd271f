#pragma once
#include "game/core/Singleton.h"

/// The number of players in an open room, and for how long the room has been running.
struct BattleData {
    int runTime = 0;  ///< seconds
    int peopleNum = 0;
    bool theLastOne = false;  ///< the player has been alone for long
};

class DataPool : public Shared<DataPool> {
public:
    BattleData battleData;
};
