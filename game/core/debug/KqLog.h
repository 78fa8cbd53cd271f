#pragma once
#include "game/core/Singleton.h"

/// Switches for what developers want to see in the log.
class KqLog : public Shared<KqLog> {
public:
    // Log when a hero is created: the player's own, or any other. The first switch enables the other two.
    bool TEST_BATTLE_CREATE_ROLE = false;
    bool TEST_BATTLE_CREATE_ROLE_OF_SELF = false;
    bool TEST_BATTLE_CREATE_ROLE_OF_OTHER = false;
};
