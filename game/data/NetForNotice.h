#pragma once
#include "game/core/Singleton.h"

/// Fetches what the notice board shows.
class NetForNotice : public Singleton<NetForNotice> {
public:
    /// The number of the channel through which the game was installed, as the server and the panels know it.
    static int GetChannel();
};
