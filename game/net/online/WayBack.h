#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Maths.h"

/// What is kept of the own hero that fell, for the one that comes back in its place. The next online match forgets it.
struct Fallen {
    std::vector<int> m_listLearnedSkills;
    float m_fPlayerScale = 1;
    int m_nOffLineScore = 0;
    int dueCoins = 0, dueDiamonds = 0;  ///< for the way back, taken as soon as the hero is there
    std::int64_t offeredSince = 0;      ///< a way back, in seconds since 1970
    std::int64_t OnlineReliveSecTime = 0;
    int ReviveTimesInARound = 0;
    bool QuitByPlayer = false;
};

/// How a fallen hero comes back: what that costs, how often it is offered, and how often it has been.
struct WayBack : Fallen {
    static WayBack& now();

    /// A match begins with all its chances.
    void begin() {
        constexpr int revives = 3;
        mReviveTimes = revives;
        ReliveTimes = ShowRevivePanelTimes = ReviveTimesInARound = 0;
        QuitByPlayer = false;
    }
    void addReviveTime() { ++ReliveTimes; }
    void addShowRevivePanelTimes() { ++ShowRevivePanelTimes, ++ReviveTimesInARound; }
    int mReviveTimes = 0, ReliveTimes = 0, ShowRevivePanelTimes = 0;
    vec3 m_offLinePlayerPos{0};

    // The server's rules
    int ReliveLevel = 2;
    int ReliveTimesInOneRound = 1'000'000;
    int ReliveByAdVideoIndex = 0;
    int ReviveTimeout = 120;   ///< seconds
    int battleReviveType = 0;  ///< which panel offers it online

    // Prices
    double revivePow = 0, reviveBaseCoin = 0, revieviveBaseDiamoud = 0;
    double ReliveDiamondCost = 0;
    int ReliveCoinCost = 0;

    /// Every way back costs more than the one before, and the first one, without a network, as much as the last.
    double diamonds() const { return ReliveDiamondCost + 10 * dearer(); }
    int coins() const { return ReliveCoinCost + 50 * dearer(); }

private:
    int dearer() const { return mReviveTimes == 2 ? 0 : mReviveTimes == 1 ? 1 : 2; }
};
