#pragma once
#include <map>

#include "tests/meeting/TestPlayer.h"

/// Measures how close the copies of heroes on other devices stay to their players, and how evenly they run. That is
/// possible only here, where all devices are one program.
class Pursuit {
public:
    using Players = std::span<const std::unique_ptr<TestPlayer>>;

    /// To be called after every step of all players.
    void watch(Players players);

    /// In units on the ground; a hero is 0.8 wide.
    struct Gaps {
        double behind = 0, farthest = 0;  ///< from a player to the copy: on average, and at most
        double beside = 0;                ///< from the copy to where it is drawn, at most
        double unevenness = 0;  ///< the share by which a drawn step differs from the player's, when running straight on
    };
    /// The gaps since the last call.
    Gaps take();

private:
    /// Where player and copy were a step ago.
    struct Trace {
        vec3 player{0}, way{0}, seen{0};
        int straight = 0;  // steps in which its player ran on without a turn
    };
    void compare(const PlayerEvent& copy, const PlayerEvent& player, Trace& trace);

    std::map<const PlayerEvent*, Trace> traces_;  // of each copy
    Gaps gaps_;
    int steps_ = 0, runs_ = 0;
};
