#pragma once
#include "engine/object/Routine.h"
#include "game/core/Singleton.h"

/// Decides whether a gift box is due after a match, and asks how many coins the day's matches may still bring.
class GameOverGiftManager : public Singleton<GameOverGiftManager> {
public:
    bool isRandomProbability = false;  ///< it came by luck; the panel of the box says so once

    /// For the match that just ended. The first match of a day brings one, then each that beats the day's best, and
    /// others by luck.
    bool ifShowGiftBox();
    /// Afterwards `Settlement` knows the day's limit. `isOverLimit` stays false when nobody answers.
    Routine requestIfOverLimit(bool& isOverLimit);
};
