#pragma once
#include "game/core/Singleton.h"
#include "game/net/battle/HerosList.h"

/// Moves the spikes and saws of an online room as the server's frames say. Their own components hurt the heroes.
class Hazards : public Singleton<Hazards> {
public:
    void onUpdateSpikes(const std::vector<Spike>& spikes);
    void onUpdateCircularSaw(const std::vector<CircularSaw>& saws);
};
