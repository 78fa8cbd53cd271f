#pragma once
#include "game/core/Singleton.h"

/// Drives an online match.
class BattleManager : public Singleton<BattleManager> {
public:
    /// Where the own hero last stood for the server.
    vec3 GetLastPlayerServerPos() const { return lastPlayerServerPos_; }
    void setLastPlayerServerPos(float x, float z) { lastPlayerServerPos_ = {x, 1, z}; }

private:
    vec3 lastPlayerServerPos_{0, 1, 0};
};
