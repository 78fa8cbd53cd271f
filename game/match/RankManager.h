#pragma once
#include "game/core/Singleton.h"

/// The ranking board of a match. An offline match has it counted anew in each frame.
class RankManager : public Singleton<RankManager> {
public:
    void onUpdate() {}
};
