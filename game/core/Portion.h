#pragma once
#include "engine/object/Game.h"

/// So many of something in each step of the game, and the rest in later ones: a room that brings a crowd at once must not
/// make the picture stand still. `if (portion_.take()) make(one);`
class Portion {
public:
    explicit Portion(int size) : size_(size) {}

    bool take() {
        const std::uint64_t now = Game::current().steps();
        if (std::exchange(step_, now) != now) taken_ = 0;
        return taken_++ < size_;
    }

private:
    const int size_;
    int taken_ = 0;
    std::uint64_t step_ = 0;
};
