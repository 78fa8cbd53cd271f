#pragma once
#include "engine/object/Component.h"
#include "game/net/battle/NetDataCache.h"

/// The board in the corner of a match, which tells how everybody does. Each kind of match has its own.
class Board : public Component {
public:
    /// Shows how everybody does now. Online there is something new only when the server has sent it.
    virtual void update() = 0;

    // Kept for others: the game itself calls none of these
    /// The player's own line.
    virtual ScoreData MeItem() const { return NetDataCache::Instance()->getOwnRank(); }
};
