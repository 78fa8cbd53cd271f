#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Maths.h"

/// What is kept of the player's fallen hero for its revival. The next online match resets it.
struct Fallen {
    std::vector<int> m_listLearnedSkills;
    float m_fPlayerScale = 1;
    int dueCoins = 0, dueDiamonds = 0;  ///< price of the revival, charged as soon as the hero is back
    std::int64_t offeredSince = 0;      ///< when the revival was offered, in seconds since 1970
    std::int64_t OnlineReliveSecTime = 0;
    int ReviveTimesInARound = 0;
    bool QuitByPlayer = false;       ///< in this match, so it offers fewer ways back
    bool isQuitting = false;         ///< the same, until the hero has come back
    bool hasUsedSecondLife = false;  ///< the skill of that name brings it back once in a match

    // Kept for others: the game itself uses none of these
    int m_nOffLineScore = 0;
};

/// The revival of a fallen hero: its price, how often it is offered, and how often it was used.
struct WayBack : Fallen {
    static WayBack& now();

    /// Resets the counters at the start of a match.
    void begin() {
        constexpr int revives = 3;
        mReviveTimes = revives;
        ReliveTimes = ShowRevivePanelTimes = ReviveTimesInARound = 0;
        QuitByPlayer = isQuitting = hasUsedSecondLife = false;
    }
    void addReviveTime() { ++ReliveTimes; }
    void addShowRevivePanelTimes() { ++ShowRevivePanelTimes, ++ReviveTimesInARound; }
    int mReviveTimes = 0, ReliveTimes = 0, ShowRevivePanelTimes = 0;
    int weapon = 0;  ///< the skill of the one in the hero's hand, when it fell or the link was lost
    vec3 m_offLinePlayerPos{0};

    // The server's rules
    int ReliveLevel = 2;
    int ReliveTimesInOneRound = 1'000'000;
    int ReliveByAdVideoIndex = 0;
    int ReviveTimeout = 120;   ///< seconds
    int battleReviveType = 0;  ///< which panel offers the revival online

    // Prices
    double revivePow = 0, reviveBaseCoin = 0, revieviveBaseDiamoud = 0;
    double ReliveDiamondCost = 0;
    int ReliveCoinCost = 0;

    /// The last three revivals of a match at home cost more each time. All others cost as much as the last.
    double diamonds() const { return ReliveDiamondCost + 10 * dearer(); }
    int coins() const { return ReliveCoinCost + 50 * dearer(); }

private:
    int dearer() const { return mReviveTimes == 2 ? 0 : mReviveTimes == 1 ? 1 : 2; }
};
