#pragma once
#include "game/core/Singleton.h"

/// What becomes of a match that has lost its server.
class Eviction : public Singleton<Eviction> {
public:
    void onStart();
    /// Back to the lobby, and the player is told why.
    static void outPlayer();

private:
    void onLost();
    static bool offersWayBack();
    static void askParty();
};
