#pragma once
#include <map>

#include "tests/meeting/TestPlayer.h"

/// How close the copies of heroes on other devices keep to their players, and how evenly one sees them run. Only here
/// can that be known: all devices are one program.
class Pursuit {
public:
    using Players = std::span<const std::unique_ptr<TestPlayer>>;

    /// To be called after every step of all players.
    void watch(Players players);

    /// In units on the ground; a hero is 0.8 wide.
    struct Gaps {
        double behind = 0, farthest = 0;  ///< from a player to the copy: on average, and at most
        double beside = 0;                ///< from the copy to where one sees it, at most
        double unevenness = 0;  ///< by what part a step that one sees differs from one of a player who runs on
    };
    /// Since the last time.
    Gaps take();

private:
    /// Where it all was a step ago.
    struct Trace {
        vec3 player{0}, way{0}, seen{0};
        int straight = 0;  // steps in which its player ran on without a turn
    };
    void compare(const PlayerEvent& copy, const PlayerEvent& player, Trace& trace);

    std::map<const PlayerEvent*, Trace> traces_;  // of each copy
    Gaps gaps_;
    int steps_ = 0, runs_ = 0;
};
