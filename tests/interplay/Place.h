#pragma once
#include <vector>

#include "tests/interplay/Visitor.h"

/// Something that the player does, or that happens on the way. A text is a button to tap.
struct Step : std::function<void(Visitor&)> {
    using Base = std::function<void(Visitor&)>;
    Step(const char* button) : Base([=](Visitor& one) { one.press(button); }) {}
    template <std::invocable<Visitor&> Act>
    Step(Act act) : Base(act) {}
};

/// Where a player can be, and how to get there.
struct Place {
    const char* name;
    std::vector<Step> way;
    Visitor::Json account = Visitor::Json::object();
    bool isNewcomer = false;
};
std::vector<Place> places();

/// What can happen to a player at any time.
struct Interruption {
    const char* name;
    void (*happens)(Visitor&);
    bool isHarmless = false;  ///< a moment later the player is where it would be anyway
};
/// The first is nothing at all. After the last, the server is gone for good.
std::vector<Interruption> interruptions();
