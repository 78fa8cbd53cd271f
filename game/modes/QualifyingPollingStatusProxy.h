#pragma once
#include "game/core/Singleton.h"

/// Asks the server how the player's ranked team stands.
class QualifyingPollingStatusProxy : public Singleton<QualifyingPollingStatusProxy> {
public:
    /// After a sync: goes on with a ranked match that was running when the game was left.
    void OnStartCheckStatus() {}
};
