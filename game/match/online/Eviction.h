#pragma once
#include "game/core/Singleton.h"

/// Decides what happens to a match that has lost its server.
class Eviction : public Singleton<Eviction> {
public:
    void onStart();
    /// Leads back to the lobby, and tells the player why.
    static void outPlayer();

private:
    void onLost();
    static bool offersWayBack();
    static void askParty();
};
